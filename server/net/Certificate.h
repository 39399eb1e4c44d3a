// The centre server's self-signed certificate. Clients need the public file to trust the server.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace server
{
struct Certificate
{
    std::string keyAndCertificate;       // PEM, for the server only
    std::filesystem::path publicFile;    // the certificate only; lets clients verify the server

    // Loads the certificate, or creates a new one if there is none or it is out of date. A new one
    // is valid for loopback, this machine's name and `addresses`. A valid one is kept even if it
    // lacks an address, because players may have copies of it. Throws, with a message for the log,
    // if the server's file is damaged or a file can't be written.
    static Certificate LoadOrMake(const std::filesystem::path& folder,
                                  const std::vector<std::string>& addresses);
};
}    // namespace server
