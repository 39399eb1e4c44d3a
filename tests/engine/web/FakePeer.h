// A fake HTTP peer on a free loopback port. It sees and sends raw bytes.
#pragma once

#include <arpa/inet.h>
#include <atomic>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// The constructor binds, listens and then starts one thread, so the address can be used as soon as
// the object exists. That thread takes connections one after another: it reads a request, records
// it and then answers. A recorded request is therefore visible in Requests() before its reply goes
// out.
class FakePeer
{
public:
    // Returns the reply to a request, after which the peer hangs up. If null, the peer stays
    // silent. Runs on the peer's thread.
    using Answer = std::function<std::optional<std::string>(const std::string& request)>;

    explicit FakePeer(Answer answer) : m_Answer(std::move(answer))
    {
        // Port 0 makes the system pick a free port, which getsockname then reads back.
        sockaddr_in address = Loopback(0);
        socklen_t size = sizeof address;
        if (bind(m_Listener, reinterpret_cast<sockaddr*>(&address), size) != 0 ||
            listen(m_Listener, 64) != 0)
            throw std::runtime_error("no free port");
        getsockname(m_Listener, reinterpret_cast<sockaddr*>(&address), &size);
        m_Port = ntohs(address.sin_port);
        m_Thread = std::thread(&FakePeer::Serve, this);
    }
    ~FakePeer()
    {
        // Shutting the listener down makes the waiting accept4 fail, which ends Serve. Descriptors
        // are closed after the join, when the thread can no longer use them or add silent
        // connections.
        shutdown(m_Listener, SHUT_RDWR);
        m_Thread.join();
        for (const int connection : m_SilentConnections)
            close(connection);
        close(m_Listener);
    }

    std::string Address() const { return "127.0.0.1:" + std::to_string(m_Port); }
    std::vector<std::string> Requests() const
    {
        const std::lock_guard lock(m_Mutex);
        return m_Requests;
    }

    static std::string Reply(const std::string& body, const std::string& status = "200 OK")
    {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }
    static std::string BodyOf(const std::string& message)
    {
        // The message must contain the blank line that ends its head; the 4 skips those
        // characters.
        return message.substr(message.find("\r\n\r\n") + 4);
    }

    // Forwards a request to a real server; returns an empty string if it is down.
    static std::string Forward(const std::string& request, uint16_t port)
    {
        const int connection = NewSocket();
        const sockaddr_in address = Loopback(port);
        std::string reply;
        if (connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
        {
            send(connection, request.data(), request.size(), MSG_NOSIGNAL);
            reply = ReadMessage(connection);
        }
        close(connection);
        return reply;
    }

private:
    static int NewSocket() { return socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0); }
    static sockaddr_in Loopback(uint16_t port)
    {
        return {AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
    }

    static bool IsWhole(const std::string& message)
    {
        // A message without a Content-Length in its head is whole at the blank line. Otherwise the
        // body counts too: with the blank line at 50 and a length of 4, the message is whole from
        // 50 + 4 + 4 = 58 bytes. The 16 skips the header's name, colon and space, and stoul stops
        // at the line's end.
        const size_t head = message.find("\r\n\r\n");
        const size_t length = message.find("Content-Length: ");
        return head != message.npos &&
               (length > head ||
                message.size() >= head + 4 + std::stoul(message.substr(length + 16, 12)));
    }
    static std::string ReadMessage(int connection)
    {
        std::string message;
        char part[4096];
        // Checking before reading matters: a client that keeps its connection open after a whole
        // message would block another read. If the other side closes early, the part received so
        // far is returned.
        for (ssize_t size; !IsWhole(message) && (size = read(connection, part, sizeof part)) > 0;)
            message.append(part, size_t(size));
        return message;
    }

    void Serve()
    {
        for (int connection;
             (connection = accept4(m_Listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;)
        {
            const std::string request = ReadMessage(connection);
            if (request.empty())    // the client gave up before sending a request
            {
                close(connection);
                continue;
            }
            {
                // The lock is released before the answer runs, so an answer can take its time or
                // call Requests().
                const std::lock_guard lock(m_Mutex);
                m_Requests.push_back(request);
            }
            if (const std::optional<std::string> reply = m_Answer(request))
            {
                // An empty reply sends nothing and just hangs up. MSG_NOSIGNAL turns a client that
                // has already left into an error instead of a signal that would end the process.
                send(connection, reply->data(), reply->size(), MSG_NOSIGNAL);
                close(connection);
            }
            else
                m_SilentConnections.push_back(connection);
        }
    }

    Answer m_Answer;
    int m_Listener = NewSocket();
    uint16_t m_Port = 0;
    mutable std::mutex m_Mutex;
    std::vector<std::string> m_Requests;
    std::vector<int> m_SilentConnections;
    std::thread m_Thread;
};
