/*
 * Sends a letter over SMTP with libcurl, on a thread of its own. Send passes a copy of the letter
 * to NetThreads; there Deliver builds head, text and attachment, blocks until the transfer is over
 * and returns an error text, empty on success, which ends up in the Delivery that the caller
 * holds. Sockets opens and closes the connections in libcurl's place, so that a stop request from
 * another thread can cut them and end the blocking call.
 */
#include "engine/net/mail.h"

#include <curl/curl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <mutex>
#include <vector>

#include "engine/net/net_threads.h"

namespace Engine {
namespace {

// A line break would begin another line of the letter's head.
std::string OneLine(std::string text) {
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    return text;
}

// As letters want them.
std::string WithLineEnds(const std::string& text) {
    std::string lines;
    for (const char c : text) {
        // A lone line feed gets its carriage return, while a pair stays as it is: "a\nb" becomes
        // "a\r\nb", and "a\r\nb" doesn't change.
        if (c == '\n' && !lines.ends_with('\r')) lines += '\r';
        lines += c;
    }
    return lines;
}

// The library waits for answers even when asked to stop. Not so once its sockets are shut.
class Sockets {
public:
    // The library keeps the bare pointer to this object, which therefore must not move and has to
    // outlive the handle, as cleaning that up may still call Close.
    void Serve(CURL* curl) {
        curl_easy_setopt(curl, CURLOPT_OPENSOCKETFUNCTION, Open);
        curl_easy_setopt(curl, CURLOPT_OPENSOCKETDATA, this);
        curl_easy_setopt(curl, CURLOPT_CLOSESOCKETFUNCTION, Close);
        curl_easy_setopt(curl, CURLOPT_CLOSESOCKETDATA, this);
        // While there is none yet.
        curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, IsShut);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
        // Without this the progress function above is never called.
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);
    }
    // Only shuts the sockets down and leaves closing to the library, which still uses their
    // numbers. The flag is set under the same lock, so no socket can be opened after the loop has
    // passed.
    void Shut() {
        const std::lock_guard guard(m_Lock);
        m_IsShut = true;
        for (const int socket : m_Open) shutdown(socket, SHUT_RDWR);
    }

private:
    static curl_socket_t Open(void* self, curlsocktype, curl_sockaddr* address) {
        Sockets& sockets = *static_cast<Sockets*>(self);
        const std::lock_guard guard(sockets.m_Lock);
        if (sockets.m_IsShut) return CURL_SOCKET_BAD;
        const int opened = socket(address->family, address->socktype | SOCK_CLOEXEC, address->protocol);
        if (opened >= 0) sockets.m_Open.push_back(opened);
        return opened;
    }
    static int Close(void* self, curl_socket_t socket) {
        Sockets& sockets = *static_cast<Sockets*>(self);
        const std::lock_guard guard(sockets.m_Lock);
        // Forgotten and closed under one lock. Otherwise Shut could hit a number that the system
        // has already given to something else.
        std::erase(sockets.m_Open, socket);
        return close(socket);
    }
    // Anything but zero makes the library abandon the transfer.
    static int IsShut(void* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
        Sockets& sockets = *static_cast<Sockets*>(self);
        const std::lock_guard guard(sockets.m_Lock);
        return sockets.m_IsShut;
    }

    std::mutex m_Lock;
    std::vector<int> m_Open;
    bool m_IsShut = false;
};

std::string Deliver(const Mail& mail, const std::stop_token& stop) {
    Sockets sockets; // the library uses them until its end
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
    if (!curl) return "No mail can be sent here";
    sockets.Serve(curl.get());
    // If the stop was asked for before this point, the callback runs right here, and Open then
    // refuses the first socket. It is destroyed before the handle and the sockets, being declared
    // after them.
    const std::stop_callback onStop(stop, [&] { sockets.Shut(); });
    const std::string url = "smtp://" + mail.server;
    const std::string from = "<" + OneLine(mail.sender) + ">", to = "<" + OneLine(mail.receiver) + ">";
    char error[CURL_ERROR_SIZE] = "";
    // The option's value goes through variable arguments, where nothing converts it: numbers have
    // to be long, hence the 1L and the cast.
    const auto set = [&](CURLoption option, const auto& value) {
        curl_easy_setopt(curl.get(), option, value);
    };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_ERRORBUFFER, error);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, 60L);
    set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
    if (!mail.authorities.empty()) set(CURLOPT_CAINFO, mail.authorities.c_str());
    set(CURLOPT_USERNAME, mail.userName.c_str());
    set(CURLOPT_PASSWORD, mail.password.c_str());
    set(CURLOPT_MAIL_FROM, from.c_str());

    using List = std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)>;
    // The library doesn't copy its lists. Their owners live to the end of the function, past the
    // transfer.
    const List receivers(curl_slist_append(nullptr, to.c_str()), curl_slist_free_all);
    set(CURLOPT_MAIL_RCPT, receivers.get());
    curl_slist* lines = nullptr;
    for (const std::string& line : {"From: \"" + OneLine(mail.senderName) + "\" " + from, "To: " + to,
                                    "Subject: " + OneLine(mail.subject)}) {
        lines = curl_slist_append(lines, line.c_str());
    }
    const List head(lines, curl_slist_free_all);
    set(CURLOPT_HTTPHEADER, head.get());

    const std::unique_ptr<curl_mime, decltype(&curl_mime_free)> letter(curl_mime_init(curl.get()),
                                                                       curl_mime_free);
    curl_mimepart* const text = curl_mime_addpart(letter.get());
    const std::string body = WithLineEnds(mail.body);
    curl_mime_data(text, body.data(), body.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    // Keeps lines short and plain ASCII on the way, whatever the text holds.
    curl_mime_encoder(text, "quoted-printable");
    if (!mail.attachment.empty()) {
        curl_mimepart* const file = curl_mime_addpart(letter.get());
        // Nothing has been sent yet at this point, so an unreadable attachment stops the whole
        // letter. The file's contents are read during the transfer.
        if (curl_mime_filedata(file, mail.attachment.c_str()) != CURLE_OK)
            return "Can't read " + mail.attachment;
        curl_mime_encoder(file, "base64");
    }
    set(CURLOPT_MIMEPOST, letter.get());

    const CURLcode result = curl_easy_perform(curl.get());
    if (result == CURLE_OK) return "";
    // The buffer has the more exact words, but stays empty for some failures.
    return error[0] ? error : curl_easy_strerror(result);
}

} // namespace

std::shared_ptr<const Mail::Delivery> Mail::Send() const {
    const auto delivery = std::make_shared<Delivery>();
    // The copy lets the caller's Mail change or go at once. The delivery is shared, so it lasts
    // even if the caller drops it before the thread is done.
    NetThreads::Start([delivery, mail = *this](const std::stop_token& stop) {
        delivery->error = Deliver(mail, stop);
        // Has to come last: storing the atomic publishes the error, which may be read only after
        // isDone was seen true.
        delivery->isDone = true;
    });
    return delivery;
}

} // namespace Engine
