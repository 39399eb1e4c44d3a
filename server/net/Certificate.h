// The centre server's self-signed certificate. Clients need the public file to trust the server.
#pragma once

#include <filesystem>
#include <string>

namespace server
{
struct Certificate
{
    std::string keyAndCertificate;       // PEM, for the server only
    std::filesystem::path publicFile;    // the certificate only; lets clients verify the server

    // Loads the certificate, or creates it the first time the server starts. A new one is valid for
    // loopback, this machine's name and address, and `listenAddress`. Throws, with a message for
    // the log, if the server's file is damaged or a file can't be written.
    static Certificate LoadOrMake(const std::filesystem::path& folder,
                                  const std::string& listenAddress);
};
}    // namespace server
