// What the centre server shows to prove who it is. It signs it itself; games trust that very file.
#pragma once

#include <filesystem>
#include <string>

namespace server
{
struct Certificate
{
    std::string keyAndCertificate;       // PEM, for the server alone
    std::filesystem::path publicFile;    // for the players

    // Made at the first start, for loopback, this machine's name and address, and `listenAddress`.
    // Throws, with a line for the log, if the files are damaged or can't be written.
    static Certificate LoadOrMake(const std::filesystem::path& folder,
                                  const std::string& listenAddress);
};
}    // namespace server
