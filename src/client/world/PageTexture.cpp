#include "client/world/PageTexture.h"

#include <QtGui/private/qrhi_p.h>

PageTexture::PageTexture(QSize size) : _size(size) { setFiltering(Linear); }
PageTexture::~PageTexture() = default;

void PageTexture::commitTextureOperations(QRhi* rhi, QRhiResourceUpdateBatch* updates) {
    if (!_texture) {
        _texture.reset(rhi->newTexture(QRhiTexture::RGBA8, _size));
        _texture->create();
    }
    if (_waiting.empty()) return;
    std::vector<QRhiTextureUploadEntry> entries;
    for (auto& [at, image, part] : _waiting) {
        QRhiTextureSubresourceUploadDescription one(image);
        one.setDestinationTopLeft(at);
        one.setSourceTopLeft(part.topLeft());
        one.setSourceSize(part.size());
        entries.emplace_back(0, 0, one);
    }
    QRhiTextureUploadDescription all;
    all.setEntries(entries.begin(), entries.end());
    updates->uploadTexture(_texture.get(), all);
    _waiting.clear();
}
