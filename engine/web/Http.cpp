/*
 * Sends HTTP requests with libcurl on a worker thread and delivers the responses on the main
 * thread. Send stores the callback under a new id and queues a Transfer. The thread moves it to
 * m_Running, lets libcurl process it, and End posts the finished response to the main thread,
 * where Complete finds the callback by its id. Only the queue of added transfers needs the mutex:
 * the callbacks stay with the main thread and m_Running with the worker. Destroying the client
 * stops the thread and drops the callbacks that are left.
 */
#include "engine/web/Http.h"

#include "engine/base/MainThread.h"
#include "engine/base/Text.h"

#include <curl/curl.h>
#include <list>
#include <map>
#include <mutex>
#include <thread>

namespace engine
{
namespace
{
// Makes a C function the deleter of a unique_ptr. As the function is a template argument, the
// pointer doesn't have to store it.
template <auto Free> struct Deleter
{
    void operator()(auto* pointer) const { Free(pointer); }
};

// Empty if the URL doesn't have this part.
std::string PartOf(const std::string& url, CURLUPart part)
{
    const std::unique_ptr<CURLU, Deleter<curl_url_cleanup>> parsed(curl_url());
    char* text = nullptr;
    if (curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0) == CURLUE_OK)
        curl_url_get(parsed.get(), part, &text, 0);
    // The result is copied into a string before this frees libcurl's text.
    const std::unique_ptr<char, Deleter<curl_free>> owned(text);
    return text ? text : "";
}

bool IsLoopback(const std::string& host)
{
    return host.starts_with("127.") || host == "[::1]" || EqualsIgnoringCase(host, "localhost");
}

// Ignores case, as header names do in HTTP, and returns the first match. The pointer is valid as
// long as the headers are unchanged.
const std::string* FindHeader(const HttpHeaders& headers, std::string_view name)
{
    for (const auto& [each, value] : headers)
        if (EqualsIgnoringCase(each, name))
            return &value;
    return nullptr;
}

// A request that libcurl processes, and its response.
class Transfer
{
public:
    Transfer(uint64_t id, HttpRequest request, std::shared_ptr<HttpProgress> progress)
        : m_Id(id), m_Request(std::move(request)), m_Progress(std::move(progress))
    {
        m_Response.path = PartOf(m_Request.url, CURLUPART_PATH);
    }

    uint64_t Id() const { return m_Id; }
    CURL* Handle() const { return m_Handle.get(); }
    bool WantsAbort() const { return m_Progress->wantsAbort; }
    // Measures the time since the last part of the body, or since the transfer was created if none
    // has come, so waiting for the reply counts too. With stallSeconds at 0 there is no such
    // limit.
    bool HasStalled() const
    {
        const std::chrono::duration<float> silence = SteadyClock::now() - m_LastReceiveTime;
        return m_Request.stallSeconds > 0 && silence.count() > m_Request.stallSeconds;
    }

    // False if the request can't be sent.
    bool Prepare()
    {
        if (!m_Handle || !PrepareHeaders())
            return false;
        Set(CURLOPT_URL, m_Request.url.c_str());
        // libcurl supports other schemes too, such as file, which a URL could otherwise use.
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
        // Keeps libcurl from using signals for timeouts, which doesn't work well with several
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        // At least 1 ms, because libcurl takes 0 as its default limit here and as no limit for the
        // whole request below. 0.0004 seconds would become 0.
        Set(CURLOPT_CONNECTTIMEOUT_MS, std::max(1L, long(m_Request.connectSeconds * 1000)));
        Set(CURLOPT_TIMEOUT_MS, std::max(1L, long(m_Request.seconds * 1000)));
        // libcurl resends a request if a reused connection turns out to be closed, which could
        // repeat a purchase.
        Set(CURLOPT_FRESH_CONNECT, 1L);
        Set(CURLOPT_FORBID_REUSE, 1L);
        // An empty string turns off proxies, including those from environment variables. For a
        // proxy on another computer, a loopback address would mean that computer.
        if (IsLoopback(PartOf(m_Request.url, CURLUPART_HOST)))
            Set(CURLOPT_PROXY, "");
        if (!m_Request.certificate.empty())
        {
            Set(CURLOPT_CAINFO, m_Request.certificate.c_str());
            // Without this, libcurl could still accept certificates from its default directory
            // besides the given file.
            Set(CURLOPT_CAPATH, static_cast<const char*>(nullptr));
        }
        if (!m_Request.body.empty())
        {
            // libcurl doesn't copy the body, so m_Request has to keep it until the transfer is
            // over. This option also turns the request into a POST; without a body it stays a GET.
            Set(CURLOPT_POSTFIELDS, m_Request.body.data());
            Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_Request.body.size()));
        }
        Set(CURLOPT_ERRORBUFFER, m_Error);
        Set(CURLOPT_HEADERFUNCTION, &ReceiveData<&Transfer::ReceiveHeader>);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &ReceiveData<&Transfer::ReceiveBody>);
        Set(CURLOPT_WRITEDATA, this);
        return true;
    }

    HttpResponse Finish(CURLcode result)
    {
        m_Response.state = StateAfter(result);
        // A reply such as 404 also counts as finished; only its status tells it apart.
        if (result == CURLE_OK)
            m_Response.status = int(Info<long>(CURLINFO_RESPONSE_CODE));
        else
        {
            m_Response.body.clear();
            // A reason from Fail is kept, since libcurl would only report that its callback
            // refused the data.
            if (m_Response.error.empty())
                m_Response.error = m_Error[0] ? m_Error : curl_easy_strerror(result);
        }
        return std::move(m_Response);
    }

private:
    using SteadyClock = std::chrono::steady_clock;
    static constexpr size_t MaxHeaders = 200;

    // curl_easy_setopt has variable arguments, so nothing converts the value: numbers must be
    // passed as exactly long or curl_off_t, as the option demands.
    void Set(CURLoption option, auto value) { curl_easy_setopt(Handle(), option, value); }
    // libcurl writes through the pointer, so T must be the type that belongs to this info.
    template <class T> T Info(CURLINFO info) const
    {
        T value = 0;
        curl_easy_getinfo(Handle(), info, &value);
        return value;
    }

    // libcurl aborts the transfer if this returns less than `count`.
    template <auto Take>
    static size_t ReceiveData(char* bytes, size_t, size_t count, void* transfer)
    {
        // libcurl passes 1 as the size of an element, so count is the number of bytes.
        return (static_cast<Transfer*>(transfer)->*Take)({bytes, count}) ? count : 0;
    }

    bool Fail(std::string why)
    {
        m_Response.error = std::move(why);
        return false;
    }

    bool PrepareHeaders()
    {
        const auto add = [&](const std::string& line)
        { m_Headers.reset(curl_slist_append(m_Headers.release(), line.c_str())); };
        for (const auto& [name, value] : m_Request.headers)
        {
            // A line break would end this header and let the rest of the value pass as another
            // one.
            if ((name + value).find_first_of("\r\n") != std::string::npos)
                return Fail("a header has more than one line");
            // libcurl sends a header with an empty value only if it is written as "Name;". "Name:"
            // would remove the header instead.
            add(value.empty() ? name + ";" : name + ": " + value);
        }
        for (const std::string usual : {"Accept", "Content-Type", "Expect"})
            if (!FindHeader(m_Request.headers, usual))
                add(usual + ":");    // stops libcurl from adding this header itself
        Set(CURLOPT_HTTPHEADER, m_Headers.get());
        return true;
    }

    bool ReceiveHeader(std::string_view line)
    {
        if (line.starts_with("HTTP/"))    // "HTTP/1.1 404 Not Found"
        {
            // Looks for the second space. In the example it is at position 12, and the rest is
            // trimmed to "Not Found". A status line without a text gives an empty one.
            const size_t text = line.find(' ', line.find(' ') + 1);
            m_Response.statusText = text == line.npos ? "" : Trim(line.substr(text));
        }
        else if (const size_t colon = line.find(':'); colon != line.npos)
            m_Response.headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
        return m_Response.headers.size() <= MaxHeaders || Fail("the reply has too many headers");
    }

    bool ReceiveBody(std::string_view bytes)
    {
        // Checked before appending, so the body never grows beyond maxBytes, whatever length the
        // server announced.
        if (m_Response.body.size() + bytes.size() > m_Request.maxBytes)
            return Fail("the reply is too long");
        m_Response.body += bytes;
        m_LastReceiveTime = SteadyClock::now();
        // libcurl reports -1 if the length is unknown, which becomes 0 here.
        m_Progress->size =
            std::max<int64_t>(0, Info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T));
        m_Progress->received = int64_t(m_Response.body.size());
        return true;
    }

    HttpResponse::State StateAfter(CURLcode result) const
    {
        using enum HttpResponse::State;
        // If no byte of the request was sent, the server can't have acted on it, so this case is
        // reported separately. It also applies to the stalled transfers that the worker ends with
        // this code.
        if (result == CURLE_OPERATION_TIMEDOUT)
            return Info<long>(CURLINFO_REQUEST_SIZE) == 0 ? ConnectionTimedOut : TimedOut;
        if (result == CURLE_ABORTED_BY_CALLBACK)
            return Aborted;
        return result == CURLE_OK ? Finished : Error;
    }

    uint64_t m_Id;
    HttpRequest m_Request;
    std::shared_ptr<HttpProgress> m_Progress;
    HttpResponse m_Response;
    SteadyClock::time_point m_LastReceiveTime = SteadyClock::now();
    char m_Error[CURL_ERROR_SIZE] = {};
    std::unique_ptr<curl_slist, Deleter<curl_slist_free_all>> m_Headers;
    // Declared last and so destroyed first, while the header list, the error buffer and the body
    // that libcurl points to still exist.
    std::unique_ptr<CURL, Deleter<curl_easy_cleanup>> m_Handle{curl_easy_init()};
};
}    // namespace

// Runs the transfers on another thread. Their callbacks stay on the main thread, and are looked up
// by the transfer's id.
class HttpClient::Worker : public std::enable_shared_from_this<Worker>
{
public:
    // Must be called on the main thread, because m_Completions and m_LastId aren't locked. The
    // thread is only started by the first request.
    void Add(HttpRequest request, std::shared_ptr<HttpProgress> progress, Completion callback)
    {
        m_Completions[++m_LastId] = std::move(callback);
        {
            const std::lock_guard lock(m_Mutex);
            m_AddedTransfers.emplace_back(m_LastId, std::move(request), std::move(progress));
        }
        if (!m_Thread.joinable())
            m_Thread = std::thread(&Worker::Run, this);
        // Without this an idle thread could sleep for up to a minute before it sees the request. A
        // wakeup that comes before the poll isn't lost, as it makes the next poll return at once.
        curl_multi_wakeup(m_Multi.get());
    }

    // The thread is joined before the callbacks are cleared. A response that was already posted
    // then finds no callback for its id.
    void Stop()
    {
        m_IsStopping = true;
        curl_multi_wakeup(m_Multi.get());
        if (m_Thread.joinable())
            m_Thread.join();
        m_Completions.clear();
    }

    // A request counts until Complete removes its callback, which is just before the callback
    // runs.
    size_t PendingCount() const { return m_Completions.size(); }

private:
    using Transfers = std::list<Transfer>;

    void Run()
    {
        constexpr int BusyPollMilliseconds = 50;    // longest delay before an abort is noticed
        constexpr int IdlePollMilliseconds = 60'000;
        while (!m_IsStopping)
        {
            BeginNewTransfers();
            int running = 0;
            curl_multi_perform(m_Multi.get(), &running);
            EndFinishedTransfers();
            curl_multi_poll(m_Multi.get(), nullptr, 0,
                            m_Running.empty() ? IdlePollMilliseconds : BusyPollMilliseconds,
                            nullptr);
        }
        // libcurl wants handles removed from the multi handle before they are cleaned up, which
        // happens when m_Running is destroyed.
        for (const Transfer& transfer : m_Running)
            curl_multi_remove_handle(m_Multi.get(), transfer.Handle());
    }

    void BeginNewTransfers()
    {
        // The queue is emptied in one step, so Add doesn't have to wait while the transfers are
        // prepared.
        Transfers added;
        {
            const std::lock_guard lock(m_Mutex);
            added.swap(m_AddedTransfers);
        }
        while (!added.empty())
        {
            const auto transfer = added.begin();
            // Splicing leaves the transfer at its address. This matters because Prepare gives
            // libcurl pointers to it and to its error buffer.
            m_Running.splice(m_Running.end(), added, transfer);
            if (!transfer->Prepare() ||
                curl_multi_add_handle(m_Multi.get(), transfer->Handle()) != CURLM_OK)
                End(transfer, CURLE_FAILED_INIT);
        }
    }

    void EndFinishedTransfers()
    {
        int left = 0;
        while (const CURLMsg* const message = curl_multi_info_read(m_Multi.get(), &left))
            End(std::ranges::find(m_Running, message->easy_handle, &Transfer::Handle),
                message->data.result);
        // End erases the transfer, so next has to move on first.
        for (auto next = m_Running.begin(); next != m_Running.end();)
            if (const auto transfer = next++; transfer->WantsAbort())
                End(transfer, CURLE_ABORTED_BY_CALLBACK);
            else if (transfer->HasStalled())
                End(transfer, CURLE_OPERATION_TIMEDOUT);
    }

    void End(Transfers::iterator transfer, CURLcode result)
    {
        // Finish comes before the handle is removed and the transfer erased, because it reads the
        // status from the one and moves the response out of the other.
        RunOnMainThread(
            [worker = weak_from_this(), id = transfer->Id(), response = transfer->Finish(result)]
            {
                // Holding the worker here keeps it alive even if the callback destroys the
                // HttpClient.
                if (const std::shared_ptr<Worker> alive = worker.lock())
                    alive->Complete(id, response);
            });
        curl_multi_remove_handle(m_Multi.get(), transfer->Handle());
        m_Running.erase(transfer);
    }

    void Complete(uint64_t id, const HttpResponse& response)
    {
        // Taking the entry out first means that a callback runs at most once, and that Stop can
        // clear the map during the call without destroying the running function.
        if (const auto entry = m_Completions.extract(id); entry && entry.mapped())
            entry.mapped()(response);
    }

    std::map<uint64_t, Completion> m_Completions;
    uint64_t m_LastId = 0;

    std::mutex m_Mutex;
    Transfers m_AddedTransfers;
    std::atomic<bool> m_IsStopping = false;

    std::unique_ptr<CURLM, Deleter<curl_multi_cleanup>> m_Multi{curl_multi_init()};
    Transfers m_Running;
    std::thread m_Thread;
};

std::string HttpResponse::Header(std::string_view name) const
{
    const std::string* const value = FindHeader(headers, name);
    return value ? *value : "";
}

HttpClient::HttpClient()
{
    // Runs once per process, before the first worker creates its multi handle.
    [[maybe_unused]] static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    m_Worker = std::make_shared<Worker>();
}

HttpClient::~HttpClient()
{
    m_Worker->Stop();
}

// The caller and the transfer share the progress object, so it stays valid for the caller after
// the transfer is gone.
std::shared_ptr<HttpProgress> HttpClient::Send(HttpRequest request, Completion callback)
{
    auto progress = std::make_shared<HttpProgress>();
    m_Worker->Add(std::move(request), progress, std::move(callback));
    return progress;
}

size_t HttpClient::PendingCount() const
{
    return m_Worker->PendingCount();
}
}    // namespace engine
