#include "server/net/HttpListener.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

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

// What the connections of a port share. Its owners are the door and each of them.
struct Site
{
    HttpListener options;
    std::optional<asio::ssl::context> tls;
};

std::string ToText(const tcp::endpoint& endpoint)
{
    return engine::Format(endpoint.address().is_v6() ? "[{0}]:{1}" : "{0}:{1}",
                          endpoint.address().to_string(), endpoint.port());
}

// Reads a request, answers it, and reads the next. It lives while it waits for something.
template <class Stream> class Connection : public std::enable_shared_from_this<Connection<Stream>>
{
public:
    template <class... Parts>
    explicit Connection(std::shared_ptr<Site> site, Parts&&... streamParts)
        : m_Site(std::move(site)), m_Stream(std::forward<Parts>(streamParts)...)
    {
    }

    void Begin()
    {
        if constexpr (std::is_same_v<Stream, SecureStream>)
        {
            Plain().expires_after(m_Site->options.patience);
            m_Stream.async_handshake(SecureStream::server, Then(&Connection::Read));
        }
        else
            Read();
    }

private:
    beast::tcp_stream& Plain() { return beast::get_lowest_layer(m_Stream); }

    // Goes on with the step unless the operation has failed.
    auto Then(void (Connection::*step)())
    {
        return [self = this->shared_from_this(), step](Error error, size_t = 0)
        {
            if (!error)
                (*self.*step)();
        };
    }

    void Read()
    {
        m_Parser.emplace();
        m_Parser->header_limit(HttpListener::MostHeaderBytes);
        m_Parser->body_limit(HttpListener::MostBodyBytes);
        Plain().expires_after(m_Site->options.patience);
        // The header by itself: read in one go with its body, a length beyond the limit would pass.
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
        const bool isMalformed = error.category() == Error(http::error::bad_method).category() &&
                                 error != http::error::end_of_stream;
        if (error == http::error::body_limit)
            Write(m_Site->options.turnAway(HttpStatus::PayloadTooLarge), false);
        else if (isMalformed)
            Write(m_Site->options.turnAway(HttpStatus::BadRequest), false);
    }

    void Answer()
    {
        auto& message = m_Parser->get();
        HttpRequest request;
        request.method = std::string(message.method_string());
        request.path = std::string(message.target().substr(0, message.target().find('?')));
        for (const auto& field : message)
            request.headers.emplace(engine::ToLower(std::string(field.name_string())),
                                    std::string(field.value()));
        request.body = std::move(message.body());
        Error ignored;
        request.localAddress = ToText(Plain().socket().local_endpoint(ignored));

        HttpResponse response{HttpStatus::InternalServerError};
        engine::CallGuarded("a request", [&] { response = m_Site->options.answer(request); });
        Write(std::move(response), message.keep_alive());
    }

    void Write(HttpResponse response, bool staysOpen)
    {
        m_Response = {static_cast<http::status>(response.status), 11, std::move(response.body)};
        m_Response.set(http::field::content_type, response.contentType);
        m_Response.keep_alive(staysOpen);
        m_Response.prepare_payload();
        Plain().expires_after(m_Site->options.patience);
        http::async_write(m_Stream, m_Response,
                          Then(staysOpen ? &Connection::Read : &Connection::Close));
    }

    // Closing a socket with unread bytes would destroy the response on its way.
    void Close()
    {
        Error ignored;
        Plain().socket().shutdown(tcp::socket::shutdown_send, ignored);
        Plain().expires_after(m_Site->options.patience);
        Drain();
    }

    void Drain()
    {
        m_Input.clear();
        Plain().async_read_some(m_Input.prepare(4096), Then(&Connection::Drain));
    }

    std::shared_ptr<Site> m_Site;
    Stream m_Stream;
    beast::flat_buffer m_Input{HttpListener::MostHeaderBytes + HttpListener::MostBodyBytes};
    std::optional<http::request_parser<http::string_body>> m_Parser;
    http::response<http::string_body> m_Response;
};

// Lets connections in.
class Door : public std::enable_shared_from_this<Door>
{
public:
    Door(tcp::acceptor acceptor, std::shared_ptr<Site> site)
        : m_Acceptor(std::move(acceptor)),
          m_Pause(m_Acceptor.get_executor()),
          m_Site(std::move(site))
    {
    }

    void Accept()
    {
        m_Acceptor.async_accept([self = shared_from_this()](Error error, tcp::socket socket)
                                { error ? self->Pause() : self->Admit(std::move(socket)); });
    }

private:
    void Admit(tcp::socket socket)
    {
        Error ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        if (m_Site.use_count() > HttpListener::MostConnections)
            socket.close(ignored);
        else if (m_Site->tls)
            std::make_shared<Connection<SecureStream>>(m_Site, std::move(socket), *m_Site->tls)
                ->Begin();
        else
            std::make_shared<Connection<beast::tcp_stream>>(m_Site, std::move(socket))->Begin();
        Accept();
    }

    // Out of sockets, most likely: asking again at once would spin.
    void Pause()
    {
        m_Pause.expires_after(std::chrono::milliseconds(100));
        m_Pause.async_wait([self = shared_from_this()](Error) { self->Accept(); });
    }

    tcp::acceptor m_Acceptor;
    asio::steady_timer m_Pause;
    std::shared_ptr<Site> m_Site;
};
}    // namespace

uint16_t HttpListener::Listen(EventLoop& loop) const
{
    const auto site = std::make_shared<Site>(Site{*this, std::nullopt});
    if (!keyAndCertificate.empty())
    {
        asio::ssl::context& tls = site->tls.emplace(asio::ssl::context::tls_server);
        SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
        tls.use_certificate_chain(asio::buffer(keyAndCertificate));
        tls.use_private_key(asio::buffer(keyAndCertificate), asio::ssl::context::pem);
    }

    try
    {
        tcp::acceptor acceptor(loop.Context(),
                               tcp::endpoint(asio::ip::make_address(address), port));
        const uint16_t takenPort = acceptor.local_endpoint().port();
        std::make_shared<Door>(std::move(acceptor), site)->Accept();
        return takenPort;
    }
    catch (const boost::system::system_error& error)
    {
        throw std::runtime_error(engine::Format(
            error.code() == asio::error::address_in_use
                ? "port {1} of {0} is in use: end the program that has it, or set another port"
                : "can't listen on port {1} of {0}: {2}",
            address, port, error.code().message()));
    }
}
}    // namespace server
