#include "client/world/PageTexture.h"

#include <QtGui/private/qrhi_p.h>

PageTexture::PageTexture(QSize size) : size_(size) { setFiltering(Linear); }
PageTexture::~PageTexture() = default;

void PageTexture::commitTextureOperations(QRhi* rhi, QRhiResourceUpdateBatch* updates) {
    if (!texture_) {
        texture_.reset(rhi->newTexture(QRhiTexture::RGBA8, size_));
        texture_->create();
    }
    if (waiting_.empty()) return;
    std::vector<QRhiTextureUploadEntry> entries;
    for (auto& [at, image, part] : waiting_) {
        QRhiTextureSubresourceUploadDescription one(image);
        one.setDestinationTopLeft(at);
        one.setSourceTopLeft(part.topLeft()), one.setSourceSize(part.size());
        entries.emplace_back(0, 0, one);
    }
    QRhiTextureUploadDescription all;
    all.setEntries(entries.begin(), entries.end());
    updates->uploadTexture(texture_.get(), all);
    waiting_.clear();
}
