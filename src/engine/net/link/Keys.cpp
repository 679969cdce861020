/*
 * Stores keys as hexadecimal text in files. For a server, KeepKey reads the one secret or makes it
 * at the first start, and computes the public half from it each time. For a client, the other
 * functions look up, append and remove lines in a list of names and keys. Trouble with the
 * server's key throws and stops the caller, while a list that cannot be written only leaves a
 * warning in the log.
 */
#include "engine/net/link/Keys.h"
#include "engine/base/Log.h"
#include <fcntl.h>
#include <fstream>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

using std::filesystem::path;

namespace {
std::string TextOf(const Key& key) {
    // Two digits for each byte, and one more place for the zero that sodium_bin2hex puts at the
    // end.
    std::array<char, 2 * sizeof(Key) + 1> text;
    return sodium_bin2hex(text.data(), text.size(), key.data(), key.size());
}

std::optional<Key> KeyOf(const std::string& text) {
    Key key;
    std::size_t size = 0;
    // Text that is too long or has other characters makes the call fail. Shorter text does not: 62
    // digits decode well but give 31 bytes, so the size is compared too.
    if (sodium_hex2bin(key.data(), key.size(), text.data(), text.size(), nullptr, &size, nullptr) || size != key.size())
        return {};
    return key;
}

[[noreturn]] void Fail(const path& file, const std::string& why) {
    throw std::runtime_error(fmt::format("{}: {}", file.string(), why));
}

void WriteSecret(const path& file, const std::string& text) {
    const path fresh = file.string() + ".new";  // so that a crash cannot leave half a key in the real file
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW | O_CLOEXEC, 0600);
    // The mode given to open counts only for a new file, so fchmod also narrows a leftover one
    // before the secret goes in. The fsync must come before the rename, or a crash could leave the
    // real name on an unwritten file.
    const bool written = handle >= 0 && !fchmod(handle, 0600) &&
                         write(handle, text.data(), text.size()) == static_cast<ssize_t>(text.size()) && !fsync(handle);
    // Saved first, because close may change errno.
    const int error = errno;
    if (handle >= 0) close(handle);
    if (!written)
        Fail(file, fmt::format("the server's key cannot be written: {}. The folder must exist and be writable.",
                       std::generic_category().message(error)));
    std::filesystem::rename(fresh, file);
}
}

KeyPair KeepKey(const path& file) {
    if (!std::filesystem::exists(file)) {
        const KeyPair made = KeyPair::Random();
        WriteSecret(file, TextOf(made.secret) + "\n");
        Log::Info("The server's key was made: {}. Keep a copy: clients know the server by it.", file.string());
        return made;
    }
    std::ifstream from(file);
    if (!from)
        Fail(file,
            fmt::format("the server's key cannot be read: {}. Give the file to the user as whom the server runs.",
                std::generic_category().message(errno)));
    std::string text;
    from >> text;
    const auto secret = KeyOf(text);
    if (!secret)
        Fail(file,
            "this is not a server's key (64 hexadecimal digits). Put back a copy, or delete the file for a new key, "
            "which known clients will refuse.");
    using std::filesystem::perms;
    // One bit for group or others is enough: mode 0640 becomes 0600.
    if ((std::filesystem::status(file).permissions() & (perms::group_all | perms::others_all)) != perms::none) {
        std::filesystem::permissions(file, perms::owner_read | perms::owner_write);
        Log::Warning("{}: others could read the server's key; now only its owner can.", file.string());
    }
    return KeyPair::Of(*secret);
}

std::optional<Key> KnownKey(const path& file, const std::string& server) {
    std::ifstream from(file);
    // A file that does not exist yet reads as an empty list.
    for (std::string name, key; from >> name >> key;)
        if (name == server) return KeyOf(key);
    return {};
}

void RememberKey(const path& file, const std::string& server, const Key& key) {
    // The new line is added with one short write, because several clients on the machine can do so at once. When a name
    // stands in the file twice, the first line holds.
    std::ofstream to(file, std::ios::app);
    to << server + " " + TextOf(key) + "\n" << std::flush;
    // Checked after the flush, since a failed write may show only when the buffer is emptied.
    if (!to) Log::Warning("{}: the key of {} could not be kept.", file.string(), server);
}

void ForgetKey(const path& file, const std::string& server) {
    std::ifstream from(file);
    std::string others;
    // Drops each line with the name, because a second one left behind would become the first and
    // hold again.
    for (std::string name, key; from >> name >> key;)
        if (name != server) others += name + " " + key + "\n";
    const path fresh = file.string() + ".new";
    std::ofstream to(fresh);
    to << others << std::flush;
    std::error_code fault;
    // The old list is replaced only when the new one was written completely.
    if (to) std::filesystem::rename(fresh, file, fault);
    if (!to || fault) Log::Warning("{}: the key of {} could not be forgotten.", file.string(), server);
}
