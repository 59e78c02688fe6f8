/*
 * Answers HTTP requests with several threads: one accepts connections and starts another for each,
 * which reads a single request, answers it from the table filled by Serve, and closes. One mutex
 * guards the table, the recorded requests and the open connections, and a condition variable wakes
 * stalled answers. SendMore steers an answer already under way by raising a limit that its thread
 * looks up anew. A path must be registered before its request arrives, or the answer is 404.
 */
#pragma once

#include <unistd.h>

#include <algorithm>
#include <condition_variable>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "tests/support/loopback.h"

// A web server of the test's own, reached only from this machine.
//     HttpServer server;
//     server.Serve("/list", {.body = "1,2,3"});
//     ... server.Url("/list") ...
// Unknown paths answer with 404. "Range: bytes=N-" is honoured, unless "If-Range" names another version than
// the reply's headers do.
class HttpServer {
public:
    struct Reply {
        int status = 200;
        std::string body;
        std::vector<std::string> headers = {};
        // How much of the body is sent at first.
        size_t sends = std::string::npos;
        // What follows when that isn't all: silence until SendMore, or the connection's end.
        enum { Stalls, CutsOff } then = Stalls;
        // Sent in place of a proper answer.
        std::string raw = {};
        // When false, Content-Length is left out and only the closing of the connection marks the
        // body's end.
        bool tellsSize = true;
    };

    HttpServer() {
        // Whatever the machine uses to reach the world, this isn't it.
        setenv("no_proxy", "127.0.0.1", 1);
        // Started in the body, since the lock and lists that Accept uses are declared after
        // m_Accepting and must be built first.
        m_Accepting = std::thread([this] { Accept(); });
    }

    ~HttpServer() {
        {
            // Shutting the connections down ends a blocked recv or send in their threads. The lock
            // is given up before the joins, because Close needs it.
            std::lock_guard guard(m_Lock);
            m_IsEnding = true;
            for (const int connection : m_Connections) shutdown(connection, SHUT_RDWR);
        }
        m_Changed.notify_all();
        shutdown(m_Socket, SHUT_RDWR);
        // Joined before the others: only this thread adds to m_Answering, so the list is final
        // once it has ended.
        m_Accepting.join();
        for (std::thread& answering : m_Answering) answering.join();
        close(m_Socket);
    }

    std::string Url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(m_Port) + path;
    }

    void Serve(const std::string& path, Reply reply) {
        std::lock_guard guard(m_Lock);
        m_Replies[path] = std::move(reply);
    }
    // Lets a stalled answer go on by so many bytes.
    void SendMore(const std::string& path, size_t bytes) {
        {
            std::lock_guard guard(m_Lock);
            m_Replies[path].sends += bytes;
        }
        m_Changed.notify_all();
    }

    // Each as it came, line by line: "GET /list HTTP/1.1", then the headers.
    std::vector<std::string> Requests() const {
        std::lock_guard guard(m_Lock);
        return m_Requests;
    }

private:
    void Accept() {
        for (int connection; (connection = accept(m_Socket, nullptr, nullptr)) >= 0;) {
            std::lock_guard guard(m_Lock);
            // A connection accepted after the destructor went through the list would not be shut
            // down, and its thread could wait in recv for ever.
            if (m_IsEnding) {
                close(connection);
                return;
            }
            m_Connections.push_back(connection);
            m_Answering.emplace_back([this, connection] { Answer(connection); });
        }
    }

    void Answer(int connection) {
        std::string request;
        char chunk[4096];
        while (request.find("\r\n\r\n") == std::string::npos) {
            const ssize_t count = recv(connection, chunk, sizeof chunk, 0);
            if (count <= 0) return Close(connection);
            request.append(chunk, static_cast<size_t>(count));
        }
        const size_t start = request.find(' ') + 1;
        const std::string path = request.substr(start, request.find(' ', start) - start);

        std::unique_lock lock(m_Lock);
        m_Requests.push_back(request);
        const bool isKnown = m_Replies.contains(path);
        Reply reply = isKnown ? m_Replies[path] : Reply{.status = 404, .body = "nothing here"};
        size_t from = 0;
        const size_t condition = request.find("If-Range: ");
        const std::string version =
            condition == std::string::npos
                ? ""
                : request.substr(condition + 10, request.find('\r', condition) - condition - 10);
        const bool isSame = std::ranges::any_of(
            reply.headers, [&](const std::string& header) { return header.ends_with(": " + version); });
        // The newline keeps If-Range from matching. With a body of 10 bytes, bytes=4- gives a
        // Content-Length of 6, while bytes=12- is held to 10 and leaves an empty rest.
        if (const size_t range = request.find("\nRange: bytes=");
            range != std::string::npos && (version.empty() || isSame)) {
            from = std::min(std::stoul(request.substr(range + 14)), reply.body.size());
            reply.status = 206;
        }
        std::string head = "HTTP/1.1 " + std::to_string(reply.status) + " Test\r\nConnection: close\r\n";
        if (reply.tellsSize) head += "Content-Length: " + std::to_string(reply.body.size() - from) + "\r\n";
        for (const std::string& header : reply.headers) head += header + "\r\n";
        std::string next = reply.raw.empty() ? head + "\r\n" : reply.raw;
        if (!reply.raw.empty()) reply.body.clear();

        // How far sending may go, counted from the start of the whole body. The limit comes from
        // the table, not from the copied reply, so that SendMore takes effect. With sends at 4 and
        // a range from 6, no body goes out until the limit passes 6.
        const auto allowed = [&] {
            return std::max(from,
                            std::min(isKnown ? m_Replies[path].sends : std::string::npos, reply.body.size()));
        };
        while (true) {
            const size_t to = allowed();
            next += reply.body.substr(from, to - from);
            from = to;
            // Sending may block, so the lock is free meanwhile for SendMore, other answers and the
            // destructor.
            lock.unlock();
            const bool isOpen = Send(connection, std::exchange(next, ""));
            lock.lock();
            if (!isOpen || from == reply.body.size() || reply.then == Reply::CutsOff) break;
            m_Changed.wait(lock, [&] { return m_IsEnding || allowed() > from; });
            if (m_IsEnding) break;
        }
        lock.unlock();
        Close(connection);
    }

    static bool Send(int connection, const std::string& bytes) {
        for (size_t sent = 0; sent < bytes.size();) {
            const ssize_t count = send(connection, bytes.data() + sent, bytes.size() - sent, MSG_NOSIGNAL);
            if (count <= 0) return false;
            sent += static_cast<size_t>(count);
        }
        return true;
    }

    // Erased and closed under one lock, so the destructor can't shut down a descriptor number that
    // the system has since given to something else.
    void Close(int connection) {
        std::lock_guard guard(m_Lock);
        std::erase(m_Connections, connection);
        close(connection);
    }

    const Loopback m_Loopback;
    const int m_Socket = m_Loopback.socket, m_Port = m_Loopback.port;
    std::thread m_Accepting;
    mutable std::mutex m_Lock;
    std::condition_variable m_Changed;
    std::map<std::string, Reply> m_Replies;
    std::vector<std::string> m_Requests;
    std::vector<int> m_Connections;
    std::vector<std::thread> m_Answering;
    bool m_IsEnding = false;
};
