/*
 * Plays the server's side of SMTP on one thread, for one client at a time. Each connection goes
 * through Talk twice: in clear until STARTTLS, then, if the TLS handshake succeeds, through the
 * cipher. Talk knows just enough commands to keep a client going and records each line it gets.
 * The certificate is made and written before the thread starts, so clients can load the file as
 * soon as the constructor returns.
 */
#pragma once

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <unistd.h>

#include <atomic>
#include <stdexcept>
#include <string>
#include <thread>

#include "tests/support/loopback.h"

// A mail server of the test's own, reached only from this machine. Takes one letter after another, once the
// connection is enciphered. Writes its certificate into a file, for clients that are to trust it.
class MailServer {
public:
    explicit MailServer(const std::string& certificateFile) {
        MakeCertificate(certificateFile);
        m_Thread = std::thread([this] { Serve(); });
    }
    ~MailServer() {
        // Makes the waiting accept fail, which ends Serve's loop. A client still being served has
        // to hang up before the join returns.
        shutdown(m_Socket, SHUT_RDWR);
        m_Thread.join();
        close(m_Socket);
        SSL_CTX_free(m_Context);
    }

    int Port() const { return m_Port; }
    // All that clients said so far, in clear and enciphered. To be read once an answer has come.
    std::string inClear, enciphered;

private:
    void MakeCertificate(const std::string& file) {
        EVP_PKEY* const key = EVP_RSA_gen(2048);
        X509* const certificate = X509_new();
        // Versions count from zero: 2 means X.509 v3, which extensions need.
        X509_set_version(certificate, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* const name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                                   reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
        // Issuer and subject are the same, so the certificate is self-signed and a client needs no
        // other to trust it.
        X509_set_issuer_name(certificate, name);
        // A client that connects by address checks it against this entry.
        X509_EXTENSION* const extension =
            X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(certificate, extension, -1);
        X509_EXTENSION_free(extension);
        // Comes last, as the signature covers the fields set above.
        X509_sign(certificate, key, EVP_sha256());

        FILE* const out = std::fopen(file.c_str(), "w");
        PEM_write_X509(out, certificate);
        std::fclose(out);
        m_Context = SSL_CTX_new(TLS_server_method());
        SSL_CTX_use_certificate(m_Context, certificate);
        SSL_CTX_use_PrivateKey(m_Context, key);
        // The context holds references of its own to both, so these can go.
        X509_free(certificate);
        EVP_PKEY_free(key);
    }

    void Serve() {
        for (int connection; (connection = accept(m_Socket, nullptr, nullptr)) >= 0; close(connection)) {
            Talk([&](char* bytes, int size) { return static_cast<int>(recv(connection, bytes, size, 0)); },
                 [&](const std::string& text) { send(connection, text.data(), text.size(), MSG_NOSIGNAL); },
                 inClear, true);
            SSL* const cipher = SSL_new(m_Context);
            SSL_set_fd(cipher, connection);
            if (SSL_accept(cipher) == 1) {
                Talk([&](char* bytes, int size) { return SSL_read(cipher, bytes, size); },
                     [&](const std::string& text) {
                         SSL_write(cipher, text.data(), static_cast<int>(text.size()));
                     },
                     enciphered, false);
            }
            // Leaves the socket open, since SSL_set_fd doesn't hand over its ownership; the loop
            // closes it.
            SSL_free(cipher);
        }
    }

    // Until the client goes, or wants to go on enciphered.
    template <class Read, class Write>
    static void Talk(Read read, Write write, std::string& said, bool isClear) {
        if (isClear) write("220 test\r\n");
        // Reads don't keep to lines. After "EHLO a\r\nMA" the first line is handled and "MA" waits
        // here for its rest.
        std::string waiting;
        bool isLetter = false, isPassword = false;
        char bytes[4096];
        while (true) {
            const size_t end = waiting.find("\r\n");
            if (end == std::string::npos) {
                const int count = read(bytes, sizeof bytes);
                if (count <= 0) return;
                waiting.append(bytes, static_cast<size_t>(count));
                continue;
            }
            const std::string line = waiting.substr(0, end);
            waiting.erase(0, end + 2);
            said += line + "\n";
            // Checked before the commands, so that the line after AUTH passes as the password
            // whatever it says. The exchange limits this to one line.
            if (std::exchange(isPassword, false)) {
                write("235 ok\r\n");
            } else if (isLetter) {
                // Lines of a letter get no answer, even if they look like commands; a lone dot
                // ends it.
                if (line != ".") continue;
                isLetter = false;
                write("250 ok\r\n");
            } else if (line.starts_with("EHLO")) {
                // A hyphen after the code means that more lines follow. STARTTLS is offered only
                // in clear and AUTH only once enciphered.
                write(isClear ? "250-test\r\n250 STARTTLS\r\n" : "250-test\r\n250 AUTH PLAIN\r\n");
            } else if (line == "STARTTLS") {
                // The handshake comes next on this connection, so reading here must stop.
                write("220 go ahead\r\n");
                return;
            } else if (line == "DATA") {
                isLetter = true;
                write("354 go ahead\r\n");
            } else if (line.starts_with("AUTH")) {
                isPassword = true;
                write("334 \r\n");
            } else {
                write("250 ok\r\n");
            }
        }
    }

    const Loopback m_Loopback;
    const int m_Socket = m_Loopback.socket, m_Port = m_Loopback.port;
    SSL_CTX* m_Context = nullptr;
    std::thread m_Thread;
};
