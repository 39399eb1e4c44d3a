/*
 * Keeps a self-signed certificate and its private key in one PEM file, and a copy of the
 * certificate alone in another. LoadOrMake creates the first file if it is missing or out of date,
 * then reads it back, checks it and derives the public file from it. OpenSSL objects are held by
 * owning pointers, and failures surface as exceptions.
 */
#include "server/net/Certificate.h"

#include "engine/storage/Files.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <unistd.h>

namespace server
{
namespace
{
// A null object is never passed to `release`, so callers can wrap a result first and check it
// afterwards.
template <class T> auto Own(T* object, auto release)
{
    return std::unique_ptr<T, decltype(release)>(object, release);
}

void CheckSuccess(bool hasWorked)
{
    if (!hasWorked)
        throw std::runtime_error("can't create the centre server's certificate");
}

// Builds the value of the subject alternative name extension. Each address must be a literal IP
// address; otherwise OpenSSL can't parse the value and AddExtension throws.
std::string NamesOfThisMachine(const std::vector<std::string>& addresses)
{
    std::string names = "DNS:localhost,IP:127.0.0.1,IP:::1";
    for (const std::string& address : addresses)
        names += ",IP:" + address;
    // One byte less than the array, so a truncated name still ends with a zero.
    if (char host[256] = ""; gethostname(host, sizeof host - 1) == 0 && host[0])
        names += std::string(",DNS:") + host;
    return names;
}

void AddExtension(X509* certificate, int kind, const std::string& value)
{
    const auto extension =
        Own(X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str()), X509_EXTENSION_free);
    // X509_add_ext adds a copy, so the extension is still released here. The -1 appends it.
    CheckSuccess(extension && X509_add_ext(certificate, extension.get(), -1));
}

std::string MakeCertificate(const std::string& names)
{
    const auto key = Own(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const auto owned = Own(X509_new(), X509_free);
    X509* const certificate = owned.get();
    CheckSuccess(key && certificate);

    // Extensions require version 3.
    X509_set_version(certificate, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
    // Always valid, because this machine's clock and those of the players may be wrong.
    ASN1_TIME_set_string_X509(X509_getm_notBefore(certificate), "19700101000000Z");
    ASN1_TIME_set_string_X509(X509_getm_notAfter(certificate), "99991231235959Z");
    X509_NAME* const subject = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_ASC,
                               reinterpret_cast<const uint8_t*>("Karts local server"), -1, -1, 0);
    // Copies the subject, so the name must be complete by now. An issuer equal to the subject is
    // what marks the certificate as self-signed.
    X509_set_issuer_name(certificate, subject);
    AddExtension(certificate, NID_subject_alt_name, names);
    // Prevents the certificate from signing others.
    AddExtension(certificate, NID_basic_constraints, "critical,CA:FALSE");
    // Signing must come last, because the signature covers all the fields set above.
    CheckSuccess(X509_set_pubkey(certificate, key.get()) &&
                 X509_sign(certificate, key.get(), EVP_sha256()));

    const auto text = Own(BIO_new(BIO_s_mem()), BIO_free);
    // The key must precede the certificate: LoadOrMake publishes everything from the certificate's
    // first line to the end of the text.
    CheckSuccess(
        text &&
        PEM_write_bio_PrivateKey(text.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) &&
        PEM_write_bio_X509(text.get(), certificate));
    char* letters = nullptr;
    const long size = BIO_get_mem_data(text.get(), &letters);
    // The letters belong to the BIO, so they are copied before it is released.
    return {letters, size_t(size)};
}

auto ReadCertificate(const std::string& pem)
{
    // The BIO reads directly from `pem` without copying it. The PEM reader skips the private key's
    // block until it finds a certificate.
    const auto text = Own(BIO_new_mem_buf(pem.data(), int(pem.size())), BIO_free);
    return Own(PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr), X509_free);
}

bool IsValidPem(const std::string& pem)
{
    const auto text = Own(BIO_new_mem_buf(pem.data(), int(pem.size())), BIO_free);
    const auto key =
        Own(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr), EVP_PKEY_free);
    const auto certificate = ReadCertificate(pem);
    // Both parts can be readable and still not belong together, so the key is compared with the
    // certificate's public key.
    return key && certificate && X509_check_private_key(certificate.get(), key.get());
}

// True if the certificate has expired or isn't valid yet.
bool IsOutOfDate(const std::string& pem)
{
    // An unreadable certificate doesn't count as out of date. LoadOrMake therefore reports a
    // damaged file instead of replacing it.
    const auto certificate = ReadCertificate(pem);
    return certificate && X509_cmp_timeframe(nullptr, X509_get0_notBefore(certificate.get()),
                                             X509_get0_notAfter(certificate.get())) != 0;
}

void Write(const std::filesystem::path& file, const std::string& text)
{
    if (!engine::WriteFile(file, text))
        throw std::runtime_error(file.string() + " can't be written");
}
}    // namespace

// The key and certificate share one file, so that a crash can't leave one without the other.
Certificate Certificate::LoadOrMake(const std::filesystem::path& folder,
                                    const std::vector<std::string>& addresses)
{
    const std::filesystem::path secretFile = folder / "centre.key";
    if (!engine::FileExists(secretFile) || IsOutOfDate(engine::ReadFile(secretFile).value_or("")))
        Write(secretFile, MakeCertificate(NamesOfThisMachine(addresses)));

    // Read back even if just written, so new and existing files pass the same check.
    const std::string pem = engine::ReadFile(secretFile).value_or("");
    const size_t start = pem.find("-----BEGIN CERTIFICATE-----");
    if (start == std::string::npos || !IsValidPem(pem))
        throw std::runtime_error(secretFile.string() + " is damaged; delete it to get a new one");

    const std::filesystem::path publicFile = std::filesystem::absolute(folder / "centre.crt");
    // Also restores a public file that is missing or differs, and leaves a matching one untouched.
    if (engine::ReadFile(publicFile) != pem.substr(start))
        Write(publicFile, pem.substr(start));
    return {pem, publicFile};
}
}    // namespace server
