#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// How one can help those who make the game: content/donation.json says it all. Without an address there is no page yet.
class UIDonationController : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString words MEMBER words CONSTANT)
    Q_PROPERTY(QString address MEMBER address CONSTANT)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit UIDonationController(Screens& all);
    Q_INVOKABLE void LinkAction() const;  // in the system's browser
    Rows* AllRows() { return &rows; }
    QString words, address;
    Rows rows;
};
