#pragma once
#include <QImage>

// An image whose memory goes back to the system with its last copy. From the allocator it would not: one thread fills a
// picture and another lets go of it, and for that case the allocator keeps hundreds of megabytes.
QImage MappedImage(QSize size, QImage::Format format);
// Between the formats whose pixels begin with red and those that begin with blue. QImage's own function copies the
// image.
void SwapRedAndBlue(QImage& image);
