/*
 * Runs a Python script as a child process and talks to it through two pipes: the first line it
 * prints is its port, each later one a mail as JSON. Next takes these in order, and Quiet tells
 * whether none comes for a while.
 */
#pragma once
#include "lobby/ServerSettings.h"
#include "support/Folder.h"
#include <fcntl.h>
#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

// A real mail server on the loopback; see mailserver.py.
class MailServer {
public:
    explicit MailServer(const char* port = "0") {  // 465: encrypted from the first byte
        int in[2], out[2];
        if (pipe2(in, O_CLOEXEC) || pipe2(out, O_CLOEXEC)) throw std::runtime_error("no pipe");
        _process = fork();
        if (!_process) {
            // The copies on 0 and 1 lose the close-on-exec flag and stay open in the script; the
            // four originals close.
            dup2(in[0], 0);
            dup2(out[1], 1);
            execl("/usr/bin/python3", "python3", SOURCE_DIR "/tests/support/mailserver.py", _folder.path.c_str(), port,
                nullptr);
            _exit(1);
        }
        close(in[0]);
        close(out[1]);
        _in = in[1];
        _out = out[0];
        _port = Line();
    }
    ~MailServer() {
        // Closing comes before waitpid, which blocks until the script has exited: it is the end of
        // its input.
        close(_in);
        close(_out);
        waitpid(_process, nullptr, 0);
    }
    MailServer(const MailServer&) = delete;

    MailConfig Config() const {
        return {"localhost", "game@example.org", "secret", static_cast<uint16_t>(std::stoi(_port)),
            _folder.path / "certificate.pem"};
    }
    struct Taken {
        std::string from, text;
        std::vector<std::string> to;
    };
    Taken Next() {  // waits for it
        const auto mail = Json::Parse(Line());
        return {std::string(mail.at("from").as_string()), std::string(mail.at("text").as_string()),
            Json::Read<std::vector<std::string>>(mail.at("to"))};
    }
    bool Quiet(int milliseconds) {
        pollfd news{_out, POLLIN, 0};
        return poll(&news, 1, milliseconds) == 0;
    }

private:
    std::string Line() {
        std::string line;
        // Reads byte by byte, so that nothing read ahead is hidden from the poll in Quiet. The 20
        // seconds count anew for each byte.
        for (char next = 0;;) {
            if (Quiet(20000) || read(_out, &next, 1) != 1) throw std::runtime_error("the mail server says nothing");
            if (next == '\n') return line;
            line += next;
        }
    }
    Folder _folder;
    pid_t _process;
    int _in, _out;
    std::string _port;
};
