/*
 * Expands the designers' files into one flat set of fields for each item. All files are loaded and
 * all their traits collected before the first item is worked out, which is why a trait can be used
 * in any file. Traits then copies fields into the row one after another and hands values that
 * start with = to Formula, which sees the fields set so far. Order therefore matters, both within
 * an item and within its "is".
 */
#include "engine/base/Json.h"
#include "model/items/ItemContent.h"
#include <charconv>
#include <map>

namespace {
using boost::json::object;
using boost::json::value;

// A small calculator: "= _defense * 1.2 + 1" with numbers, names of fields, * and +. A name alone
// copies whatever it holds.
class Formula {
public:
    // Drops the leading =. The formula keeps a reference to the fields, so it must not outlive
    // them.
    Formula(std::string_view text, const object& fields) : _left(text.substr(1)), _fields(fields) {}
    value Result() {
        // Products are worked out first, so "= 2 + 3 * 4" gives 14. Without a sign the value is
        // passed on unchanged, which lets a formula copy a text.
        value sum = Product();
        while (Take('+')) sum = Number(sum) + Number(Product());
        // A word is left if it is no known sign, as in "= 5 - 2". Subtract with "+ -2", since a
        // number may carry its own minus.
        if (!Word().empty()) throw Json::Error(fmt::format("\"{}\" is not understood", _left));
        return sum;
    }

private:
    static double Number(const value& from) { return Json::Number<double>(from); }
    value Product() {
        value product = Factor();
        while (Take('*')) product = Number(product) * Number(Factor());
        return product;
    }
    value Factor() {
        const std::string_view word = Word();
        _left.remove_prefix(word.size());
        double number = 0;
        // The whole word must be a number. "2.SilverBar" starts with one but is looked up as a
        // name.
        if (const auto [end, wrong] = std::from_chars(word.begin(), word.end(), number);
            wrong == std::errc() && end == word.end()) {
            return number;
        }
        // If a sign is the last thing in the formula, the word is empty and normally ends in the
        // error below.
        if (const auto* known = _fields.if_contains(word)) return *known;
        throw Json::Error(fmt::format("there is no \"{}\" to compute with", word));
    }
    std::string_view Word() {
        // Skips spaces but leaves the word in place, so callers can look at it before they take
        // it.
        _left.remove_prefix(std::min(_left.find_first_not_of(' '), _left.size()));
        return _left.substr(0, _left.find(' '));
    }
    bool Take(char sign) {
        // Compares the whole word, so signs need spaces around them: "2*3" is looked up as a name.
        if (Word() != std::string_view(&sign, 1)) return false;
        _left.remove_prefix(1);
        return true;
    }
    std::string_view _left;
    const object& _fields;
};

class Traits {
public:
    void Add(const object& traits) {
        for (const auto& [name, trait] : traits)
            if (!_all.emplace(name, trait).second)
                throw Json::Error(fmt::format("the trait \"{}\" exists twice", std::string_view(name)));
    }
    void Apply(object& to, const object& from) const {
        for (const auto& [name, given] : from) {
            // Traits come in at the place where "is" stands. Fields written before it can be
            // overwritten by a trait; fields after it win.
            if (name == "is") ApplyAll(to, given.as_string());
            else to[name] = Worked(name, given, to);
        }
    }

private:
    void ApplyAll(object& to, std::string_view names) const {
        while (!names.empty()) {
            const std::string_view name = names.substr(0, names.find(' '));
            // The extra 1 is the space; the last name has none, hence the limit. Two spaces in a
            // row would give an empty name.
            names.remove_prefix(std::min(name.size() + 1, names.size()));
            const auto trait = _all.find(name);
            if (trait == _all.end()) throw Json::Error(fmt::format("there is no trait \"{}\"", name));
            Apply(to, trait->second.as_object());
        }
    }
    static value Worked(std::string_view field, const value& given, const object& fields) {
        try {
            if (given.is_string() && given.as_string().starts_with('='))
                return Formula(given.as_string(), fields).Result();
            if (!given.is_object()) return given;
            object amounts;  // a recipe: its names and amounts can be formulas too
            for (const auto& [name, amount] : given.as_object()) {
                // With $Bar set to "2.SilverBar", the line "$Bar": 3 becomes "2.SilverBar": 3. If
                // two names lead to the same item, the later amount counts.
                const value* meant = name.starts_with('$') ? fields.if_contains(name) : nullptr;
                if (name.starts_with('$') && !meant)
                    throw Json::Error(fmt::format("there is no \"{}\"", std::string_view(name)));
                amounts[meant ? std::string_view(meant->as_string()) : std::string_view(name)] =
                    Worked(name, amount, fields);
            }
            return amounts;
        } catch (const std::exception& error) { throw Json::Error(fmt::format("{}: {}", field, error.what())); }
    }
    // std::less<> lets find take a string_view without making a string.
    std::map<std::string, value, std::less<>> _all;
};

const object& Part(const object& file, std::string_view name) {
    // Static, because the caller gets a reference to it.
    static const object none;
    const auto* part = file.if_contains(name);
    return part ? part->as_object() : none;
}
}

std::vector<ItemContent::Row> ItemContent::Expand(const std::filesystem::path& folder) {
    std::map<std::string, object> files;  // by name: the order of loading is the same everywhere
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json")
            files[relative(entry.path(), folder).string()] = Json::ReadFile(entry.path()).as_object();

    std::string wrong;
    const auto attempt = [&](const std::string& place, const auto& work) {
        try {
            work();
        } catch (const std::exception& error) { wrong += fmt::format("\n{}: {}", place, error.what()); }
    };
    Traits traits;
    for (const auto& [name, file] : files) attempt(name, [&] { traits.Add(Part(file, "traits")); });
    std::vector<Row> rows;
    for (const auto& [name, file] : files) {
        const auto* items = file.if_contains("items");
        if (!items) continue;
        // This outer attempt catches what is wrong with the list itself and gives up on the rest
        // of the file. The inner one notes a bad item and goes on to the next.
        attempt(name, [&] {
            for (const value& item : items->as_array()) {
                const auto* asset = item.as_object().if_contains("asset");
                Row row{fmt::format(
                            "{}, {}", name, asset ? std::string_view(asset->as_string()) : "an item without \"asset\""),
                    {}};
                attempt(row.place, [&] {
                    traits.Apply(row.fields, item.as_object());
                    // Reached just when all fields were worked out.
                    rows.push_back(row);
                });
            }
        });
    }
    if (!wrong.empty()) throw Json::Error(fmt::format("Items in {} can't be read:{}{}", folder.string(), wrong, Mend));
    return rows;
}
