#include "client/world/PageTexture.h"

#include <QtGui/private/qrhi_p.h>
#include <algorithm>

PageTexture::PageTexture(QSize size) : _size(size) { setFiltering(Linear); }
PageTexture::~PageTexture() = default;

void PageTexture::commitTextureOperations(QRhi* rhi, QRhiResourceUpdateBatch* updates) {
    if (!_texture) {
        _texture.reset(rhi->newTexture(QRhiTexture::RGBA8, _size));
        _texture->create();
    }
    if (_waiting.empty()) return;
    std::vector<QRhiTextureUploadEntry> entries;
    for (const auto& [at, image, rows] : _waiting) {
        // Qt holds on to the images of many past uploads, which would be hundreds of megabytes. So it gets one without
        // memory of its own; ours is kept until the frame has ended.
        QRhiTextureSubresourceUploadDescription one(
            QImage(image.constScanLine(rows.first), image.width(), rows.count, image.bytesPerLine(), image.format()));
        one.setDestinationTopLeft(at);
        entries.emplace_back(0, 0, one);
    }
    QRhiTextureUploadDescription all;
    all.setEntries(entries.begin(), entries.end());
    updates->uploadTexture(_texture.get(), all);
    std::ranges::move(_waiting, std::back_inserter(_sent));
    _waiting.clear();
}
