/*
 * Accepts web clients and answers their requests one after another on each connection, with or
 * without TLS. Listen copies the options into a shared state, and Admit turns each accepted socket
 * into a Connection unless a limit is reached. A connection then goes round through Read,
 * ReadBody, Answer and Write until it is closed or an operation fails. No list of connections
 * exists: each pending operation holds a shared pointer to its connection, which is destroyed once
 * nothing is pending. The counts per address have no lock, so the handlers must not run at the
 * same time.
 */
#include "server/net/HttpListener.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "server/Limits.h"
#include "server/net/TcpAcceptor.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>

namespace server
{
namespace
{
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;
using Error = boost::system::error_code;
using SecureStream = asio::ssl::stream<beast::tcp_stream>;

// The state of one listening port, shared by everything that accepts or serves its connections.
struct ListeningPort
{
    HttpListener options;
    std::optional<asio::ssl::context> tls;
    std::map<asio::ip::address, int> connections{};    // per client address
};

std::string ToText(const tcp::endpoint& endpoint)
{
    return engine::Format(endpoint.address().is_v6() ? "[{0}]:{1}" : "{0}:{1}",
                          endpoint.address().to_string(), endpoint.port());
}

// Reads and answers one request after another. Stays alive while an operation is pending.
template <class Stream> class Connection : public std::enable_shared_from_this<Connection<Stream>>
{
public:
    template <class... Parts>
    explicit Connection(std::shared_ptr<ListeningPort> listeningPort, asio::ip::address caller,
                        Parts&&... streamParts)
        : m_ListeningPort(std::move(listeningPort)),
          m_Caller(std::move(caller)),
          m_Stream(std::forward<Parts>(streamParts)...)
    {
        ++m_ListeningPort->connections[m_Caller];
    }
    ~Connection()
    {
        // Erases an address with its last connection, or the map would keep an entry for each
        // address that ever connected.
        if (--m_ListeningPort->connections.at(m_Caller) == 0)
            m_ListeningPort->connections.erase(m_Caller);
    }
    Connection(const Connection&) = delete;

    void Begin()
    {
        // A plain stream has no handshake, so the call must not even be compiled for it.
        if constexpr (std::is_same_v<Stream, SecureStream>)
        {
            TcpStream().expires_after(m_ListeningPort->options.timeout);
            m_Stream.async_handshake(SecureStream::server, Then(&Connection::Read));
        }
        else
            Read();
    }

private:
    beast::tcp_stream& TcpStream() { return beast::get_lowest_layer(m_Stream); }

    // Continues with `step` unless the operation failed.
    auto Then(void (Connection::*step)())
    {
        // The captured pointer keeps the connection alive until the operation ends. The size has a
        // default because a handshake reports no byte count, while a read does.
        return [self = this->shared_from_this(), step](Error error, size_t = 0)
        {
            if (!error)
                (*self.*step)();
        };
    }

    void Read()
    {
        // A parser handles a single message, so each request needs a new one. `m_Input` is kept,
        // since it may already contain the start of the next request.
        m_Parser.emplace();
        m_Parser->header_limit(Limits::MaxHeaderBytes);
        m_Parser->body_limit(Limits::MaxBodyBytes);
        // ReadBody doesn't set this again, so the header and the body share the time, as does the
        // wait for a further request on an open connection.
        TcpStream().expires_after(m_ListeningPort->options.timeout);
        // Reads the header separately: if the body were read with it, a length above the limit
        // would be accepted.
        http::async_read_header(m_Stream, m_Input, *m_Parser,
                                [self = this->shared_from_this()](Error error, size_t)
                                { error ? self->Reject(error) : self->ReadBody(); });
    }

    void ReadBody()
    {
        http::async_read(m_Stream, m_Input, *m_Parser,
                         [self = this->shared_from_this()](Error error, size_t)
                         { error ? self->Reject(error) : self->Answer(); });
    }

    void Reject(Error error)
    {
        // `bad_method` only serves to get the HTTP category. Timeouts and socket errors have other
        // categories and get no response. The end of the stream has this one too, but means that
        // the client closed the connection between requests.
        const bool isMalformed = error.category() == Error(http::error::bad_method).category() &&
                                 error != http::error::end_of_stream;
        // Must be tested first, because this error also counts as malformed.
        if (error == http::error::body_limit)
            Write(m_ListeningPort->options.rejectRequest(HttpStatus::PayloadTooLarge), false);
        else if (isMalformed)
            Write(m_ListeningPort->options.rejectRequest(HttpStatus::BadRequest), false);
    }

    void Answer()
    {
        auto& message = m_Parser->get();
        HttpRequest request;
        request.method = std::string(message.method_string());
        request.path = std::string(message.target().substr(0, message.target().find('?')));
        // HttpRequest::Header expects names in lower case. If a header is repeated, emplace keeps
        // the first value.
        for (const auto& field : message)
            request.headers.emplace(engine::ToLower(std::string(field.name_string())),
                                    std::string(field.value()));
        request.body = std::move(message.body());
        Error ignored;
        request.localAddress = ToText(TcpStream().socket().local_endpoint(ignored));

        // Remains the response unless the handler returns one.
        HttpResponse response{HttpStatus::InternalServerError};
        engine::CallGuarded("a request",
                            [&] { response = m_ListeningPort->options.answer(request); });
        Write(std::move(response), message.keep_alive());
    }

    void Write(HttpResponse response, bool staysOpen)
    {
        if (response.file.empty())
            return Write<http::string_body>(response, std::move(response.body), staysOpen);
        http::file_body::value_type file;
        Error error;
        file.open(response.file.c_str(), beast::file_mode::scan, error);
        if (error)
            return Write({HttpStatus::NotFound}, staysOpen);
        Write<http::file_body>(response, std::move(file), staysOpen);
    }

    template <class Body> struct PendingResponse
    {
        // The serializer refers to `message`, so the two must stay together, in this order, and
        // must not be copied or moved.
        http::response<Body> message;
        http::response_serializer<Body> serializer{message};
    };

    template <class Body>
    void Write(const HttpResponse& response, typename Body::value_type body, bool staysOpen)
    {
        const auto pendingResponse = std::make_shared<PendingResponse<Body>>(
            http::response<Body>(static_cast<http::status>(response.status), 11, std::move(body)));
        pendingResponse->message.set(http::field::content_type, response.contentType);
        pendingResponse->message.keep_alive(staysOpen);
        pendingResponse->message.prepare_payload();
        ContinueWriting(pendingResponse, staysOpen);
    }

    // Each partial write restarts the timeout.
    template <class Body>
    void ContinueWriting(const std::shared_ptr<PendingResponse<Body>>& pendingResponse,
                         bool staysOpen)
    {
        TcpStream().expires_after(m_ListeningPort->options.timeout);
        http::async_write_some(
            m_Stream, pendingResponse->serializer,
            [self = this->shared_from_this(), pendingResponse, staysOpen](Error error, size_t)
            {
                if (error)
                    return;
                if (!pendingResponse->serializer.is_done())
                    self->ContinueWriting(pendingResponse, staysOpen);
                else
                    staysOpen ? self->Read() : self->Close();
            });
    }

    // Keeps reading after the last write, since closing a socket with unread data could discard the
    // response.
    void Close()
    {
        Error ignored;
        TcpStream().socket().shutdown(tcp::socket::shutdown_send, ignored);
        // Set once for all reads of Drain, so a client that keeps sending can't hold the
        // connection longer than this.
        TcpStream().expires_after(m_ListeningPort->options.timeout);
        Drain();
    }

    void Drain()
    {
        // The bytes are never committed to the buffer, so each round overwrites the last. The loop
        // ends with the error that the client's close or the timeout causes.
        m_Input.clear();
        TcpStream().async_read_some(m_Input.prepare(4096), Then(&Connection::Drain));
    }

    std::shared_ptr<ListeningPort> m_ListeningPort;
    asio::ip::address m_Caller;
    Stream m_Stream;
    beast::flat_buffer m_Input{Limits::MaxHeaderBytes + Limits::MaxBodyBytes};
    std::optional<http::request_parser<http::string_body>> m_Parser;
};

void Admit(const std::shared_ptr<ListeningPort>& listeningPort, tcp::socket socket)
{
    Error ignored;
    const asio::ip::address caller = socket.remote_endpoint(ignored).address();
    const auto known = listeningPort->connections.find(caller);
    // The accept handler holds one reference and each connection another. With a limit of 100, the
    // 100th connection is admitted at a count of 100, and the next is refused at 101. Returning
    // destroys the socket, which closes it.
    if (listeningPort.use_count() > Limits::MaxWebConnections ||
        (known != listeningPort->connections.end() &&
         known->second >= Limits::MaxWebConnectionsPerAddress))
        return;
    socket.set_option(tcp::socket::send_buffer_size(Limits::SendBufferBytes), ignored);
    if (listeningPort->tls)
        std::make_shared<Connection<SecureStream>>(listeningPort, caller, std::move(socket),
                                                   *listeningPort->tls)
            ->Begin();
    else
        std::make_shared<Connection<beast::tcp_stream>>(listeningPort, caller, std::move(socket))
            ->Begin();
}
}    // namespace

uint16_t HttpListener::Listen(EventLoop& loop) const
{
    // Copies the options, so this object may be destroyed while the port is served.
    const auto listeningPort = std::make_shared<ListeningPort>(ListeningPort{*this, std::nullopt});
    if (!keyAndCertificate.empty())
    {
        asio::ssl::context& tls = listeningPort->tls.emplace(asio::ssl::context::tls_server);
        SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
        // Both calls read the same text and pick out their own PEM blocks. The server's
        // certificate must come before those of its issuers. Unusable text throws here, before the
        // port is opened.
        tls.use_certificate_chain(asio::buffer(keyAndCertificate));
        tls.use_private_key(asio::buffer(keyAndCertificate), asio::ssl::context::pem);
    }

    return AcceptConnections(loop, address, port,
                             [listeningPort](tcp::socket socket)
                             { Admit(listeningPort, std::move(socket)); });
}
}    // namespace server
