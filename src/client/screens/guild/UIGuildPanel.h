/*
 * Declares a window that owns its five pages as members and exposes them as constant objects, so
 * bindings can hold on to them. The tab number picks the page to draw through an array of base
 * pointers.
 */
#pragma once
#include "client/screens/Screen.h"
#include "client/screens/guild/UIGuildPages.h"

// The window of one's own guild, with five pages.
class UIGuildPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(int tab READ Tab WRITE ShowTab NOTIFY changed)
    Q_PROPERTY(QObject* overview READ Overview CONSTANT)
    Q_PROPERTY(QObject* members READ Members CONSTANT)
    Q_PROPERTY(QObject* blessings READ Blessings CONSTANT)
    Q_PROPERTY(QObject* contracts READ Contracts CONSTANT)
    Q_PROPERTY(QObject* benefits READ Benefits CONSTANT)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void SetupPlayer(Player& player) override;
    void Show() override;
    void Update(float seconds) override;
    int Tab() const { return _tab; }
    void ShowTab(int tab) {
        _tab = tab;
        // Cleared before the redraw is requested, so the overview starts again with the short
        // count of members online.
        _overview.membersChanged = false;
        Changed();
    }
    QObject* Overview() { return &_overview; }
    QObject* Members() { return &_members; }
    QObject* Blessings() { return &_skills; }
    QObject* Contracts() { return &_contracts; }
    QObject* Benefits() { return &_benefits; }
    QString title;

private:
    void Draw(const Player& player) override;
    UIGuildOverview _overview;
    UIGuildMembers _members;
    UIGuildBlessings _skills;
    UIGuildContracts _contracts;
    UIGuildBenefits _benefits;
    // The order defines the tab numbers. A further page also needs a higher limit in the clamp of
    // UIGuildPanel::Draw, which ends at 4.
    UIGuildPage* const _pages[5]{&_overview, &_members, &_skills, &_contracts, &_benefits};
    int _tab = 0;
};
