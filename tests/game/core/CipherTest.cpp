/*
 * Tests the game's ciphers from the bottom up: Base64, AES, the encryption of preferences, the
 * storage of keys and a simple scrambler. The CipherTest cases share state through the persistent
 * folder and the environment, where a key is looked for before a file in Keys is read or
 * generated. Damaged text yields an empty result, while an AES key of the wrong length throws.
 */
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "game/core/ciphers/AESCryptor.h"
#include "game/core/ciphers/Aes.h"
#include "game/core/ciphers/Scrambler.h"
#include "game/core/ciphers/SecretKeys.h"
#include "tests/game/core/LoggingFixture.h"

using namespace game;
namespace files = std::filesystem;

TEST(Base64, ReadsOnlyWhatIsWellFormed)
{
    // One, two and no bytes left over after whole groups of three give two, one and no padding
    // signs.
    for (const auto& [plain, text] :
         {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"foobar", "Zm9vYmFy"}})
    {
        EXPECT_EQ(ToBase64(AsBytes(plain)), text);
        EXPECT_EQ(AsText(FromBase64(text).value()), plain);
    }
    EXPECT_EQ(AsText(FromBase64(" Zm9v\r\nYg==").value()), "foob");
    for (const char* text : {"Zg", "Zg=a", "Z===", "Zg==Zg==", "Zm9*"})
        EXPECT_FALSE(FromBase64(text)) << text;
    // Despite its name, this decodes. It drops outer whitespace, reads the inner space as a plus
    // and supplies the missing padding.
    EXPECT_EQ(AESCryptor::EncodeBase64(" a8G 4g\n"), FromBase64("a8G+4g=="));
}

// The key, initialisation vector and first block are from the CBC example in NIST SP 800-38A.
TEST(Aes, GivesTheKnownAnswers)
{
    const Aes aes("K34VFiiu0qar9xWICc9PPA==", "AAECAwQFBgcICQoLDA0ODw==");
    const Bytes block = FromBase64("a8G+4i5An5bpPX4Rc5MXKg==").value();
    Bytes ciphertext = aes.Encrypt(block).value();
    // Padding is always added, so a full 16-byte block gets a second one and comes out as 32
    // bytes.
    EXPECT_EQ(ToHex(ciphertext),
              "7649abac8119b246cee98e9b12e9197d8964e0b149c10b7b682e6e39aaeb731c");
    EXPECT_EQ(aes.Decrypt(ciphertext), block);
    EXPECT_EQ(aes.Encrypt("결승선"), "2cwIDYjXzw9jnFDXZoShIA==");
    EXPECT_EQ(aes.Decrypt("2cwIDYjXzw9jnFDXZoShIA=="), "결승선");
    EXPECT_EQ(Aes::md5("a"), "0cc175b9c0f1b6a831c399e269772661");

    // 31 bytes are no longer whole blocks.
    ciphertext.pop_back();
    EXPECT_FALSE(aes.Decrypt(ciphertext));
    EXPECT_FALSE(aes.Encrypt("") || aes.Decrypt("") || aes.Decrypt("no Base64!"));
    EXPECT_THROW(Aes("c2hvcnQ=", "AAECAwQFBgcICQoLDA0ODw=="), std::invalid_argument);
    // Without given keys, each Aes makes its own.
    EXPECT_NE(Aes().Encrypt("lap"), Aes().Encrypt("lap"));
}

class CipherTest : public LoggingTest
{
protected:
    CipherTest() { UseFolder(testing::UnitTest::GetInstance()->current_test_info()->name()); }
    ~CipherTest() override
    {
        // The environment belongs to the whole process, so the key would reach the next test.
        unsetenv("KARTS_PREFERENCES_KEY");
        engine::SetPersistentFolder({});
    }

    // Switches to another folder, since keys are only read once per folder.
    files::path UseFolder(const std::string& name)
    {
        engine::SetPersistentFolder(files::path(testing::TempDir()) / name);
        return engine::PersistentFolder();
    }
};

TEST_F(CipherTest, PreferencesAreEncryptedWithTheKeyFromTheEnvironment)
{
    setenv("KARTS_PREFERENCES_KEY", "0123456789abcdef", 1);
    EXPECT_EQ(AESCryptor::Encrypt("lap record"), "q0LBcvaM254QXxTu8TrvRw==");
    EXPECT_EQ(AESCryptor::Decrypt("q0LBcvaM254QXxTu8TrvRw=="), "lap record");
    EXPECT_FALSE(engine::FileExists(engine::PersistentFolder() / "Keys"));
    EXPECT_EQ(m_Log.Lines(), 0);

    EXPECT_EQ(AESCryptor::Decrypt("no Base64!"), "");
    EXPECT_TRUE(m_Log.Has("SetACEString Decrypt - no Base64!"));
    // This is valid Base64, but its 8 bytes are no whole block, so it fails one step later and
    // logs another message.
    EXPECT_EQ(AESCryptor::Decrypt("q0LBcvaM254="), "");
    EXPECT_TRUE(m_Log.Has("GetACEString Decrypt - "));
    EXPECT_EQ(m_Log.Lines(), 2);
}

TEST_F(CipherTest, AnUnsetKeyIsGeneratedOnceAndKeptPrivate)
{
    const files::path first = engine::PersistentFolder();
    const std::string ciphertext = AESCryptor::Encrypt("lap record");
    const files::perms rights = files::status(first / "Keys/PREFERENCES_KEY").permissions();
    EXPECT_EQ(rights & (files::perms::group_all | files::perms::others_all), files::perms::none);

    // Copying the folder stands for a restart, after which the key must come from the copied file.
    // The copy has to be done before the first use there, since keys are read once per folder.
    files::copy(first, UseFolder("next start"), files::copy_options::recursive);
    EXPECT_EQ(AESCryptor::Decrypt(ciphertext), "lap record");
    UseFolder("another device");
    EXPECT_NE(AESCryptor::Encrypt("lap record"), ciphertext);
    EXPECT_EQ(m_Log.Lines(), 0);
}

TEST_F(CipherTest, ADamagedKeyIsLoggedAndReplaced)
{
    const files::path keys = engine::PersistentFolder() / "Keys";
    engine::WriteFile(keys / "HASH_KEY", "cut short");
    engine::WriteFile(keys / "HASH_IV", "AAECAwQFBgcICQoLDA0ODw==\n");
    const std::string key = SecretKeys::Base64Key("HASH_KEY");
    EXPECT_EQ(FromBase64(key).value().size(), 16u);
    EXPECT_EQ(engine::ReadFile(keys / "HASH_KEY"), key);
    EXPECT_EQ(engine::ReadFile(keys / "HASH_KEY.damaged"), "cut short");
    EXPECT_EQ(SecretKeys::Base64Key("HASH_IV"), "AAECAwQFBgcICQoLDA0ODw==");
    // Only HASH_KEY is logged; the line break after the key in HASH_IV is no damage.
    EXPECT_EQ(m_Log.Lines(), 1);

    // Nobody can read this file, not even root.
    files::create_symlink("/proc/self/mem", keys / "OTHER_KEY");
    // Both calls must give the same replacement, which can't come from the file, and log just
    // once.
    EXPECT_EQ(SecretKeys::Base64Key("OTHER_KEY"), SecretKeys::Base64Key("OTHER_KEY"));
    EXPECT_TRUE(files::is_symlink(keys / "OTHER_KEY"))
        << "an unreadable file must stay: it may be readable next time";
    EXPECT_EQ(m_Log.Lines(), 2);

    // Seven characters are no 16-byte key, so another one is used. The log mustn't repeat the
    // rejected value, which could be a secret.
    setenv("KARTS_PREFERENCES_KEY", "hunter2", 1);
    EXPECT_EQ(SecretKeys::TextKey("PREFERENCES_KEY").size(), 16u);
    EXPECT_EQ(m_Log.Lines(), 3);
    EXPECT_FALSE(m_Log.Has("hunter2"));
}

TEST(Scrambler, RestoresScrambledTextAndRejectsEmptyPassphrases)
{
    EXPECT_EQ(SimpleEncryptString("abc", "  \x01"), "HBABb");
    EXPECT_EQ(SimpleDecryptString(SimpleEncryptString("결승선", "key").value(), "key"), "결승선");
    EXPECT_FALSE(SimpleEncryptString("abc", "") || SimpleDecryptString("HBabc", "") ||
                 SimpleDecryptString("H", "key"));
}
