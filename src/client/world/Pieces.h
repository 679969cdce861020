// The ground of a map in pieces of 8 x 8 units. Worker threads paint each piece before the camera reaches it.
#pragma once
#include "client/world/MapPicture.h"
#include <QThreadPool>
#include <map>
#include <mutex>

class Pieces {
public:
    static constexpr int Size = 512, Kept = 20;  // pixels of a side; pieces kept at most, which are 21 MB
    using Place = std::pair<int, int>;           // column and row
    explicit Pieces(const MapPicture& map);
    ~Pieces();
    // Returns the pieces that one sees in a part of the map, and lets threads paint those that are missing. Pieces just
    // outside are painted too, and farther ones in the direction in which the view moves.
    // `spare`: another map needs memory too, so only the pieces that one sees are painted and kept.
    std::vector<Place> Want(QRectF units, QPointF heading, bool spare = false);
    // Hands a painted piece over to the graphics processor: a second call returns nothing.
    QImage Take(Place place);
    bool Forgotten(Place place) const;  // not seen for so long that its texture can go
    void Lost();  // the graphics processor has lost the textures: pieces that it had are painted again
    bool Ready(QRectF units) const;  // whether all pieces of a part of the map are painted
    std::size_t Bytes() const;

private:
    std::vector<Place> In(QRectF units) const;  // none if the view is off the map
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
