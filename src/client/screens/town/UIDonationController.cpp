/*
 * Reads donation.json once, in the constructor, and turns it into the words, the address and one
 * row for each gift. LinkAction later uses the address that was read then.
 */
#include "client/screens/town/UIDonationController.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include <QDesktopServices>
#include <QUrl>

namespace {
struct Gift {
    std::string text, price;
};
BOOST_DESCRIBE_STRUCT(Gift, (), (text, price))
struct Donation {
    std::string address, words;
    std::vector<Gift> gifts;
};
BOOST_DESCRIBE_STRUCT(Donation, (), (address, words, gifts))
}

UIDonationController::UIDonationController(Screens& all) : UIComponentBehaviour(all) {
    const auto written = Json::Read<Donation>(Json::ReadFile(ContentFolder() / "donation.json"));
    words = QString::fromStdString(written.words);
    address = QString::fromStdString(written.address);
    std::vector<Row> gifts;
    // The id is the gift's place in the file, because the size is taken before the row is added: 0
    // for the first gift, 1 for the second.
    for (const Gift& each : written.gifts)
        gifts.push_back({
            .id = static_cast<int>(gifts.size()),
            .text = QString::fromStdString(each.text),
            .value = QString::fromStdString(each.price),
        });
    rows.Show(std::move(gifts));
}

void UIDonationController::LinkAction() const {
    if (!address.isEmpty()) QDesktopServices::openUrl(QUrl(address));
}
