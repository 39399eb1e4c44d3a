/*
 * Checks that Encode and Decode agree with known ciphertexts in both directions and that Decode
 * refuses damaged input.
 */
#include "game/protocol/web/Encrypt.h"

#include <gtest/gtest.h>

using namespace game::YxNetwork::Encrypt;

namespace
{
// AES-256 needs a key of 32 bytes.
constexpr char Key[] = "0123456789abcdef0123456789abcdef";
}

// The ciphertexts were created with `openssl enc -aes-256-cbc`.
TEST(Encrypt, IsCompatibleWithOtherImplementations)
{
    const std::pair<const char*, const char*> vectors[] = {
        {"12", "6pC2mqeMyAIJ66JqN6uChg=="},
        {"", "iqNiQf3o3wVNwyXGxpW4ng=="},
        {"0123456789abcdef", "+DyaYNwM25ghn3nW1dsWNRhWclz0EUq0zBE9AaMduUs="},
        {"카트 卡丁车", "51gXm7Xwqz5XpREv9xls5Cc7dpfOmLfoSAXWEGCyhHc="}};
    for (const auto& [text, cipher] : vectors)
    {
        EXPECT_EQ(Encode(text, Key), cipher);
        EXPECT_EQ(Decode(cipher, Key), text);
    }
}

TEST(Encrypt, RefusesWhatIsDamaged)
{
    // The third text is valid Base64 but holds 12 bytes, less than a block of 16.
    for (const char* cipher : {"", "not Base64!", "6pC2mqeMyAIJ66Jq", "AAAAAAAAAAAAAAAAAAAAAA=="})
        EXPECT_FALSE(Decode(cipher, Key)) << cipher;
    // This ciphertext decodes under Key, so only the key's length can be the reason for the
    // refusal.
    EXPECT_FALSE(Decode("6pC2mqeMyAIJ66JqN6uChg==", "short"));
}
