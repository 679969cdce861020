/*
 * Holds the parts of the JSON code that need no templates: escaping, numbers, Base64, parsing and
 * file access. What is written goes to the end of a string that the caller owns, so a document
 * grows in one place. On the way in, ReadFile loads the text with TextOf and hands it to Parse,
 * then puts the file's name before the line that Parse reports.
 */
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include <boost/json/src.hpp>  // the library itself, compiled here
#include <fstream>
#include <sodium.h>

void Json::WriteText(std::string& to, std::string_view text) {
    to += boost::json::serialize(boost::json::string_view(text));
}
void Json::WriteNumber(std::string& to, double value) { fmt::format_to(std::back_inserter(to), "{}", value); }
// A float needs its own overload: widened to double, 0.1f would be written as 0.10000000149011612.
void Json::WriteNumber(std::string& to, float value) { fmt::format_to(std::back_inserter(to), "{}", value); }

std::string Json::ToBase64(Bytes bytes) {
    std::string text(sodium_base64_ENCODED_LEN(bytes.size(), sodium_base64_VARIANT_ORIGINAL), '\0');
    sodium_bin2base64(text.data(), text.size(), bytes.data(), bytes.size(), sodium_base64_VARIANT_ORIGINAL);
    text.pop_back();  // the terminating zero
    return text;
}

std::vector<uint8_t> Json::FromBase64(std::string_view text) {
    // Base64 makes 4 characters of 3 bytes, so the length of the text is more than enough room;
    // `size` then gives the true length.
    std::vector<uint8_t> bytes(text.size());
    std::size_t size = 0;
    if (sodium_base642bin(bytes.data(), bytes.size(), text.data(), text.size(), nullptr, &size, nullptr,
            sodium_base64_VARIANT_ORIGINAL)) {
        throw Error("the text is not Base64");
    }
    bytes.resize(size);
    return bytes;
}

boost::json::value Json::Parse(std::string_view text) {
    // The parsed text lies in one piece of memory that is never changed: reading it takes half the time.
    boost::json::stream_parser parser(
        boost::json::make_shared_resource<boost::json::monotonic_resource>(2 * text.size() + 1024));
    boost::system::error_code wrong;
    const std::size_t read = parser.write_some(text.data(), text.size(), wrong);
    if (!wrong) parser.finish(wrong);
    // The parser stops where the first value ends, so a smaller `read` means that more text
    // follows. The released value shares ownership of its memory, which therefore outlives the
    // parser.
    if (!wrong && read == text.size()) return parser.release();
    const auto before = text.substr(0, read);
    const auto line = 1 + std::count(before.begin(), before.end(), '\n');
    throw Error(fmt::format("line {}: {}", line, wrong ? wrong.message() : "text behind the end"));
}

std::string Json::TextOf(const std::filesystem::path& file) {
    std::ifstream from(file, std::ios::binary);
    if (!from)
        throw Error(fmt::format("{}: cannot be opened: {}", file.string(), std::generic_category().message(errno)));
    std::string text(std::filesystem::file_size(file), '\0');
    from.read(text.data(), std::streamsize(text.size()));
    text.resize(std::size_t(from.gcount()));
    return text;
}

boost::json::value Json::ReadFile(const std::filesystem::path& file) {
    // Stays outside the try: TextOf already names a file that it cannot open, and the name would
    // stand there twice.
    const std::string text = TextOf(file);
    try {
        return Parse(text);
    } catch (const Error& error) { throw Error(fmt::format("{}, {}", file.string(), error.what())); }
}
