/*
 * Encodes two channels of samples as an Ogg Vorbis file in memory. Encode() writes the headers,
 * then feeds the samples in portions to Take(), which turns them into packets, and AddPage()
 * appends finished pages to `file`. For loops, extra audio is encoded around the sound and its
 * packets are left out again.
 */
#include "Practice/Pack/Ogg.h"

#include <vorbis/vorbisenc.h>

namespace Practice {
namespace {

constexpr float Quality = 0;  // from -0.1 to 1
// Samples per call of the analysis, and also the length of the extra audio at each end of a loop.
constexpr ogg_int64_t Portion = 4096;

// Good for one file: the counters and `file` aren't reset after Encode().
class Encoder {
public:
    explicit Encoder(int rate) {
        vorbis_info_init(&info);
        if (vorbis_encode_init_vbr(&info, 2, rate, Quality) != 0) {
            // The destructor doesn't run when a constructor throws.
            vorbis_info_clear(&info);
            throw std::runtime_error("Vorbis doesn't support " + std::to_string(rate) +
                                     " samples per second");
        }
        vorbis_comment_init(&comment);
        vorbis_analysis_init(&state, &info);
        vorbis_block_init(&state, &block);
        ogg_stream_init(&stream, 1);
    }
    ~Encoder() {
        // In reverse order of creation, since the block refers to the state and the state to the
        // info.
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&state);
        vorbis_comment_clear(&comment);
        vorbis_info_clear(&info);
    }
    // The library's structures point to each other and own memory, so a copy would free it twice.
    Encoder(const Encoder&) = delete;

    // `right` must be as long as `left`, whose length counts for both. A loop needs at least one
    // sample.
    std::string Encode(std::span<const float> left, std::span<const float> right, bool loops) {
        ogg_packet head, comments, codes;
        vorbis_analysis_headerout(&state, &comment, &head, &comments, &codes);
        for (ogg_packet* packet : {&head, &comments, &codes}) ogg_stream_packetin(&stream, packet);
        while (ogg_stream_flush(&stream, &page)) AddPage();  // audio must start on a new page

        // Encode a loop with its end in front of it and its beginning behind it, so that both fit at the seam.
        size = static_cast<ogg_int64_t>(left.size());
        before = loops ? Portion : 0;
        const ogg_int64_t all = size + 2 * before;
        for (ogg_int64_t at = 0; at < all; at += Portion) {
            const int count = static_cast<int>(std::min(Portion, all - at));
            float** const channels = vorbis_analysis_buffer(&state, Portion);
            for (int i = 0; i < count; ++i) {
                // For 10000 samples in a loop, this starts at 5904 and reaches 0 after 4096. The
                // inner remainder keeps the index positive for loops shorter than the margin.
                const auto from = static_cast<std::size_t>((at + i + size - before % size) % size);
                channels[0][i] = left[from];
                channels[1][i] = right[from];
            }
            Take(count);
        }
        Take(0);  // the end
        return std::move(file);
    }

private:
    // Passes on samples that were put into the analysis buffer and drains all packets that are
    // ready. 0 samples tell the encoder that the input has ended.
    void Take(int samples) {
        constexpr ogg_int64_t step = 1024;  // samples between two packets, at the most
        vorbis_analysis_wrote(&state, samples);
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                // Drops packets while the next one can't reach beyond the margin either, and all
                // that follow the end.
                if (isWhole || packet.granulepos + step < before) continue;
                // The first packet only primes the decoder: it yields no samples.
                if (!start) start = packet.granulepos;
                // Counts from the first written packet. The last position is cut to `size`, which
                // tells decoders to drop the surplus samples of that packet.
                packet.granulepos = std::min(packet.granulepos - *start, size);
                isWhole = packet.e_o_s = packet.granulepos == size;
                // After a packet with e_o_s, the library gives out even a page that isn't full, so
                // no flush is needed at the end.
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) AddPage();
            }
        }
    }

    // Copies at once, because the page points into the stream's memory, which later calls reuse.
    void AddPage() {
        file.append(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
        file.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
    }

    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    ogg_page page;
    std::string file;
    ogg_int64_t size = 0, before = 0;  // in samples
    std::optional<ogg_int64_t> start;  // position of the first packet that is written
    bool isWhole = false;
};

}  // namespace

std::string WriteOgg(std::span<const float> left, std::span<const float> right, int rate, bool loops) {
    return Encoder(rate).Encode(left, right, loops);
}

}  // namespace Practice
