#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// Asks for donations. Text and address come from content/donation.json; without an address there is no button.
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
