#pragma once
#include "client/controls/Chart.h"
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include <QSizeF>

// The map of the whole region, with a list of its hunting grounds or of the people who serve players. The small map's
// pointer leads to the place that one chooses.
class WholeMap : public UIComponentBehaviour, public ChartView {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY drawn)
    Q_PROPERTY(int tab MEMBER tab NOTIFY drawn)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(int chosen MEMBER chosen NOTIFY drawn)
    Q_PROPERTY(QVariantList names MEMBER names NOTIFY drawn)
    Q_PROPERTY(QString why MEMBER why NOTIFY changed)
public:
    explicit WholeMap(Screens& all) : UIComponentBehaviour(all) {}
    void Show() override;
    void Update(float seconds) override;
    Q_INVOKABLE void OpenTab(int at);
    Q_INVOKABLE void Choose(int id);
    Q_INVOKABLE void Tap(double x, double y);           // chooses the sign or the name there on the map
    Q_INVOKABLE void Fit(double width, double height);  // the part of the window that shows the map
    Rows* AllRows() { return &rows; }
    QString title;
    int tab = 0;  // 0: hunting, 1: people
    Rows rows;
    int chosen = -1;     // row of the place to which the pointer leads; -1: it has none
    QVariantList names;  // on the map: text, note, color, x, y
    QString why;         // the arrow leads there

signals:
    void drawn();

private:
    struct Spot {
        Vector2 place;
        QString name, note, value;          // of its row in the list; without a note it is on the map alone
        QString below;                      // written below its name on the map
        QColor color = {0xf2, 0xcd, 0x7a};  // of the value
        int order = 0;                      // in the list
        int rank = 1;                       // names with a lower rank get room on the map first
        bool sign = false;                  // a sign marks the place, so the name stands beside it
        float near = 3;                     // units from the place at which one has arrived
    };
    void Draw(const Player& player) override;
    void Ground(const MapContent& map, const Player& player);
    void People(const MapContent& map, const Player& player);
    void Frame(QRectF units);  // shows this part of the map
    void WriteNames();
    QPointF On(Vector2 place) const;  // the paper, in the layout's units
    bool IsChosen(const Spot& spot) const;
    bool HasSign(const Spot& spot) const { return spot.sign || IsChosen(spot); }  // a ring marks the chosen one
    void Look(const Player& player);
    std::vector<Spot> _spots;
    std::vector<std::pair<QRectF, int>> _written;  // where the names stand, and whose they are: an index in _spots
    QSizeF _size{736, 584};
    float _wait = 0;
};
