// The filters of a market search: one panel for equipment, one for sigils. Each choice starts the search.
#pragma once
#include "engine/objects/Event.h"
#include "model/MarketFilters.h"
#include <QObject>
#include <QVariant>

class MarketFilterPanel : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QVariantList fields MEMBER fields NOTIFY changed)
    Q_PROPERTY(QVariantList perks MEMBER perks NOTIFY changed)
    Q_PROPERTY(bool levels MEMBER levels NOTIFY changed)
    Q_PROPERTY(QString minLevel READ MinLevel WRITE SetMinLevel NOTIFY changed)
    Q_PROPERTY(QString maxLevel READ MaxLevel WRITE SetMaxLevel NOTIFY changed)
    Q_PROPERTY(int page MEMBER _page NOTIFY changed)
    Q_PROPERTY(bool next MEMBER next NOTIFY changed)
public:
    Q_INVOKABLE void Choose(int id, int option);
    Q_INVOKABLE virtual void PerkTypeOnChanged(int, int) {}
    Q_INVOKABLE void SearchClick() {  // from the first page on
        _page = 0;
        emit changed();
        Search();
    }
    Q_INVOKABLE void Footer_PreviousOnClick();
    Q_INVOKABLE void Footer_NextOnClick();
    virtual void ReloadItems() = 0;  // asks the server again, for the same page
    void ResultUpdated(int count);
    int Page() const { return _page; }

    QString MinLevel() const { return _minLvlRange; }
    QString MaxLevel() const { return _maxLvlRange; }
    void SetMinLevel(const QString& to) {
        _minLvlRange = to;
        emit changed();
    }
    void SetMaxLevel(const QString& to) {
        _maxLvlRange = to;
        emit changed();
    }

    Event<> OnSearch;  // a new search or another page, not a refresh after a purchase
    QString title;
    QVariantList fields, perks;
    bool levels = true, next = false;

signals:
    void changed();

protected:
    virtual void Draw() = 0;
    void Search() {
        OnSearch();
        ReloadItems();
    }
    void SearchAnew() {
        Draw();
        SearchClick();
    }
    void Field(int id, const char* text, QStringList choices, const char* tones = "");  // the first choice means any
    int Chosen(int id) const { return _chosen.value(id); }
    static std::optional<uint8_t> Level(const QString& typed);

    QMap<int, int> _chosen;  // by the field's id
    QString _minLvlRange, _maxLvlRange;
    int _page = 0;
};

class MarketEquipmentFilterPanel : public MarketFilterPanel {
    Q_OBJECT
public:
    void Show(MarketCategory category);
    void ReloadItems() override;
    void PerkTypeOnChanged(int place, int option) override;

private:
    enum { Type, Rarity, Quality, Jewel };
    void Draw() override;
    // The perks that can still be chosen beside the first `count` chosen ones.
    std::vector<PerkType> PerksAfter(std::size_t count) const;
    MarketCategory _category{};
    std::vector<PerkType> _perks;
};

class MarketSigilFilterPanel : public MarketFilterPanel {
    Q_OBJECT
public:
    void Show() { SearchAnew(); }  // with the filters of the last time
    void ReloadItems() override;

private:
    enum { Class, Order };
    void Draw() override;
};
