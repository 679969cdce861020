/*
 * Backs images with memory mapped straight from the system and unmaps it through the image's
 * cleanup function, and swaps two colour channels in place.
 */
#include "client/world/PixelMemory.h"

#include <new>
#include <sys/mman.h>

QImage MappedImage(QSize size, QImage::Format format) {
    struct Block {
        void* start;
        std::size_t size;
    };
    const std::size_t line =
        4 * static_cast<std::size_t>(size.width());  // all of the game's pictures have 32 bits a pixel
    const std::size_t all = line * static_cast<std::size_t>(size.height());
    void* start = mmap(nullptr, all, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | MAP_POPULATE, -1, 0);
    if (start == MAP_FAILED) throw std::bad_alloc();
    // munmap needs the length as well as the address, so both travel in a Block that is freed here
    // too.
    const auto release = [](void* info) {
        const auto* block = static_cast<Block*>(info);
        munmap(block->start, block->size);
        delete block;
    };
    return {static_cast<uchar*>(start), size.width(), size.height(), static_cast<qsizetype>(line), format, release,
        new Block{start, all}};
}

void SwapRedAndBlue(QImage& image) {
    auto* pixels = reinterpret_cast<QRgb*>(image.bits());
    // 0xff112233 becomes 0xff332211: alpha and green stay, and a second call restores the pixel.
    for (qsizetype i = 0; i < image.sizeInBytes() / 4; ++i)
        pixels[i] = (pixels[i] & 0xff00ff00) | (pixels[i] >> 16 & 0xff) | (pixels[i] & 0xff) << 16;
}
