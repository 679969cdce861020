// A large texture that is filled with pictures one after another. Only the render thread uses it.
#pragma once
#include <QImage>
#include <QSGTexture>
#include <memory>
#include <vector>

class QRhi;
class QRhiTexture;

class PageTexture : public QSGTexture {
public:
    explicit PageTexture(QSize size);
    ~PageTexture() override;
    struct Rows {
        int first, count;
    };
    void Load(QPoint at, QImage image, Rows rows) { _waiting.push_back({at, std::move(image), rows}); }
    void FrameEnded() { _sent.clear(); }  // the graphics processor has what was loaded before

    qint64 comparisonKey() const override { return reinterpret_cast<qint64>(this); }
    QRhiTexture* rhiTexture() const override { return _texture.get(); }
    QSize textureSize() const override { return _size; }
    bool hasAlphaChannel() const override { return true; }
    bool hasMipmaps() const override { return false; }
    void commitTextureOperations(QRhi* rhi, QRhiResourceUpdateBatch* updates) override;

private:
    const QSize _size;
    std::unique_ptr<QRhiTexture> _texture;
    struct Waiting {
        QPoint at;
        QImage image;
        Rows rows;
    };
    std::vector<Waiting> _waiting, _sent;
};
