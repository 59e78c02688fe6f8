#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <stdexcept>

// Where a test's own server listens, reached only from this machine.
struct Loopback {
    int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    int port = 0;

    Loopback() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        auto* const generic = reinterpret_cast<sockaddr*>(&address);
        if (bind(socket, generic, size) != 0 || listen(socket, 16) != 0 ||
            getsockname(socket, generic, &size) != 0) {
            throw std::runtime_error("No port for the test's server");
        }
        // Binding to port 0 let the system choose; getsockname has put the chosen number into
        // address.
        port = ntohs(address.sin_port);
    }
};
