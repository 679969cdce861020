// The ground of a map in pieces of 8 x 8 units, painted by worker threads before the camera arrives.
#pragma once
#include "client/world/MapPicture.h"
#include <QThreadPool>
#include <map>
#include <mutex>

class Pieces {
public:
    static constexpr int Size = 512, Kept = 26;  // pixels; 26 pieces are 27 MB
    using Place = std::pair<int, int>;           // column and row
    explicit Pieces(const MapPicture& map);
    ~Pieces();
    // The pieces of a view of the map. Those around it are painted too, and one further where it is heading.
    std::vector<Place> Want(QRectF units, QPointF heading);
    // A painted piece, once; then it is on the graphics processor.
    QImage Take(Place place);
    bool Forgotten(Place place) const;  // so long unseen that its texture can go
    void Lost();                        // the graphics processor forgot: all that was taken is painted again
    bool Ready(QRectF units) const;     // a view is complete
    std::size_t Bytes() const;

private:
    static std::vector<Place> In(QRectF units);
    void Order(Place place);
    QImage Paint(Place place) const;
    const MapPicture& _map;
    struct Piece {
        QImage image;
        bool ready = false;
        long wanted = 0;
    };
    std::map<Place, Piece> _pieces;
    long _turn = 0;
    mutable std::mutex _guard;
    QThreadPool _hands;
};
