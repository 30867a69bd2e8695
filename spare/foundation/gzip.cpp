/*
 * Both directions share Run, which drives zlib's deflate or inflate to the end of the stream and
 * collects the output in parts. GunZip then turns the result into UTF-8 if it starts with a
 * Unicode signature.
 */
#include "spare/foundation/gzip.h"

#include <unicode/ucnv.h>
#include <unicode/unistr.h>
#include <zlib.h>

#include <stdexcept>

namespace gridlane {

namespace {

constexpr int kGZipFormat = 15 + 16;  // largest window, gzip instead of zlib header

/// Runs a compressor or decompressor over all its input.
std::string Run(z_stream& stream, std::string_view input, int (*step)(z_streamp, int), int (*end)(z_streamp)) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = static_cast<uInt>(input.size());
    std::string output;
    int state = Z_OK;
    while (state == Z_OK) {
        char part[16384];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        state = step(&stream, Z_FINISH);
        output.append(part, sizeof part - stream.avail_out);
        // Space left over means that the input ended too early, so the loop stops and the check
        // below throws; empty input to GunZip ends this way too. Unpacking 40000 bytes takes three
        // passes, of 16384, 16384 and 7232.
        if (state == Z_BUF_ERROR && stream.avail_out == 0) {
            state = Z_OK;  // only the output buffer was full
        }
    }
    // Comes before the check, so zlib's state is freed for a broken stream too.
    end(&stream);
    if (state != Z_STREAM_END) {
        throw std::runtime_error("This is no whole gzip stream");
    }
    return output;
}

}  // namespace

std::string GZip(std::string_view raw) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGZipFormat, 8, Z_DEFAULT_STRATEGY);
    return Run(stream, raw, deflate, deflateEnd);
}

std::string GunZip(std::string_view data) {
    z_stream stream{};
    inflateInit2(&stream, kGZipFormat);
    std::string text = Run(stream, data, inflate, inflateEnd);

    int32_t markLength = 0;
    UErrorCode error = U_ZERO_ERROR;
    const char* encoding =
        ucnv_detectUnicodeSignature(text.data(), static_cast<int32_t>(text.size()), &markLength, &error);
    // Without a signature the bytes are returned as they are, with no check that they are UTF-8.
    if (!encoding) {
        return text;
    }
    std::string utf8;
    icu::UnicodeString(text.data() + markLength, static_cast<int32_t>(text.size()) - markLength, encoding)
        .toUTF8String(utf8);
    return utf8;
}

}  // namespace gridlane
