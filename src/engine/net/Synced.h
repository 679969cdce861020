#pragma once
#include "engine/net/NetworkBehaviour.h"
#include "engine/objects/Event.h"

// Which clients get a value. AllSoon: as All, but in a crowd distant clients get it a few ticks later, and only its
// last state. That is for single values, not for collections.
enum class SeenBy : uint8_t { All, Owner, AllSoon };

// A value or collection of which clients hold a copy. Its number follows from the order of declaration, the base class
// first. Only the server writes it; the clients' copies follow within a tick.
class Synced {
public:
    Synced(NetworkBehaviour* component, SeenBy seenBy);
    Synced(const Synced&) = delete;
    Synced& operator=(const Synced&) = delete;

    virtual void WriteAll(Writer& to) const = 0;  // for a client on which the object appears
    virtual void ReadAll(Reader& from) = 0;
    virtual void WriteChange(Writer& to) = 0;
    virtual void ReadChange(Reader& from) = 0;
    virtual void DropChange() {}  // nobody sees the object now; a client that sees it later gets all values anyway
    virtual void Started() {}     // the object has started: reports the changes that were held back until now
    virtual void Complete() {}    // on a client, after all changes of the object that came together
    SeenBy Viewers() const { return _seenBy; }

protected:
    void Changed();  // the change is sent at the end of the frame, in the order of the first changes
    bool OnServer() const { return _component.GetWorld().IsServer(); }
    NetworkBehaviour& _component;

private:
    friend NetworkObject;
    uint8_t _number;  // its number among all values of the object
    SeenBy _seenBy;
    bool _changed = false;
    uint32_t _told = 0;  // for AllSoon: the tick in which it last changed
};

// A single value. `Hook` is a method of the component with the parameters (old, now, asServer), or fewer of these. On
// the server it runs during the assignment, on a client when the change arrives. Screens listen to OnChange.
template <class T, auto Hook = nullptr> class SyncValue final : public Synced {
public:
    explicit SyncValue(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All, T value = {})
        : Synced(component, seenBy), _value(std::move(value)) {}
    const T& Get() const { return _value; }
    operator const T&() const { return _value; }
    const T* operator->() const { return &_value; }
    SyncValue& operator=(const T& value) {
        if (value == _value) return *this;
        Changed();
        Set(value);
        return *this;
    }
    template <class U> SyncValue& operator+=(const U& by) { return *this = static_cast<T>(_value + by); }
    template <class U> SyncValue& operator-=(const U& by) { return *this = static_cast<T>(_value - by); }

    Event<T, T, bool> OnChange;  // old value, new value, whether this is the server

    void WriteAll(Writer& to) const override { Encode(to, _value); }
    void ReadAll(Reader& from) override { _first = std::exchange(_value, Decode<T>(from)); }
    void WriteChange(Writer& to) override { Encode(to, _value); }
    void ReadChange(Reader& from) override {
        if (T value = Decode<T>(from); from.Good()) Set(std::move(value));
    }
    void Started() override {  // reports a client's first value, now that all other values are there too
        if (!_first) return;
        const T old = *std::exchange(_first, std::nullopt);
        if (!(old == _value)) Report(old);
    }

private:
    void Set(T value) {
        std::swap(value, _value);
        Report(value);
    }
    void Report(const T& old) {
        const T now = _value;
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Call(Hook, old, now);
        OnChange(old, now, OnServer());
    }
    template <class Class, class... Taken> void Call(void (Class::*hook)(Taken...), const T& old, const T& now) {
        Class& component = static_cast<Class&>(_component);
        Guarded("value hook", [&] {
            if constexpr (sizeof...(Taken) == 3) (component.*hook)(old, now, OnServer());
            else if constexpr (sizeof...(Taken) == 2) (component.*hook)(old, now);
            else if constexpr (sizeof...(Taken) == 1) (component.*hook)(old);
            else (component.*hook)();
        });
    }
    T _value;
    std::optional<T> _first;
};

enum class SyncOperation : uint8_t { Add, Insert, Set, Remove, Clear, Complete };

// One change of a collection, as its hook and listeners get it. `key` is the index in a list, or the key in a
// dictionary. Complete names no element: on a client it follows the last of the changes that arrived together, and on
// the server it is reported once for all that the collection held when its object was spawned.
template <class Key, class Value> struct SyncChange {
    SyncOperation operation;
    Key key{};
    Value old{}, now{};
    bool asServer = false;
};

// The common part of lists and dictionaries. Elements that were added before the object started are reported when it
// starts.
template <class Key, class Value> class SyncCollection : public Synced {
public:
    using Change = SyncChange<Key, Value>;
    using Synced::Synced;

    Event<Change> OnChange;

    void WriteChange(Writer& to) override {
        to.Raw(Bytes(_log));
        _log.clear();
    }
    void DropChange() override { _log.clear(); }
    void ReadChange(Reader& from) override {
        for (bool more = true; more && from.Good();) {
            const auto head = from.Raw<uint8_t>();
            const auto operation = static_cast<SyncOperation>(head & ~More);
            more = head & More;
            const Key key = operation == SyncOperation::Clear ? Key{} : Decode<Key>(from);
            const bool carries = operation <= SyncOperation::Set;
            Value value = carries ? Decode<Value>(from) : Value{};
            if (from.Good()) Apply(operation, key, std::move(value));
        }
    }
    void Started() override {
        if (!OnServer()) ReportEach();
        if (!OnServer() || _early) Complete();
    }
    void Complete() override { Report({SyncOperation::Complete, {}, {}, {}, OnServer()}); }

protected:
    virtual Value Store(SyncOperation operation, const Key& key, Value value) = 0;  // returns the old value
    virtual void ReportEach() = 0;  // reports each element as if it had just been added

    void Write(SyncOperation operation, const Key& key, Value value = {}) {
        if (_component.IsSpawned()) {
            if (!_log.empty()) _log[_last] |= More;
            _last = _log.size();
            Writer to(_log);
            to.Raw(operation);
            if (operation != SyncOperation::Clear) Encode(to, key);
            if (operation <= SyncOperation::Set) Encode(to, value);
        }
        Changed();
        Apply(operation, key, std::move(value));
    }
    void Apply(SyncOperation operation, const Key& key, Value value) {
        if (!_component.IsSpawned()) {
            _early = true;
            Store(operation, key, std::move(value));
            return;
        }
        Change change{operation, key, {}, value, OnServer()};
        change.old = Store(operation, key, std::move(value));
        Report(change);
    }
    virtual void Report(const Change& change) { OnChange(change); }

    template <class Class, class Given> void Call(void (Class::*hook)(Given), const Change& change) {
        Class& component = static_cast<Class&>(_component);
        Guarded("collection hook", [&] { (component.*hook)(change); });
    }

    bool _early = false;  // the collection was changed before its object started

private:
    static constexpr uint8_t More = 128;  // a flag in the first byte of a change: another change follows
    std::vector<uint8_t> _log;
    std::size_t _last = 0;  // where the last change in _log begins
};

// Keeps its keys in the order in which they were added. Every Set is reported as a change, even if the value is the
// same.
template <class Key, class Value, auto Hook = nullptr> class SyncDictionary : public SyncCollection<Key, Value> {
public:
    using Base = SyncCollection<Key, Value>;
    using Entry = std::pair<Key, Value>;
    explicit SyncDictionary(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All) : Base(component, seenBy) {}

    const std::vector<Entry>& All() const { return _all; }
    auto begin() const { return _all.begin(); }
    auto end() const { return _all.end(); }
    std::size_t size() const { return _all.size(); }
    bool empty() const { return _all.empty(); }
    const Value* Find(const Key& key) const {
        for (const Entry& each : _all)
            if (each.first == key) return &each.second;
        return nullptr;
    }
    bool Contains(const Key& key) const { return Find(key); }

    void Set(const Key& key, Value value) {
        Base::Write(Contains(key) ? SyncOperation::Set : SyncOperation::Add, key, std::move(value));
    }
    // For a value of which only such parts have changed as are never sent. Nobody hears of it.
    void SetUnsent(const Key& key, Value value) { Store(SyncOperation::Set, key, std::move(value)); }
    bool Remove(const Key& key) {
        if (!Contains(key)) return false;
        Base::Write(SyncOperation::Remove, key);
        return true;
    }
    void Clear() { Base::Write(SyncOperation::Clear, {}); }  // reports even if nothing was there

    void WriteAll(Writer& to) const override {
        Encode(to, _all.size());
        Each([&](const Entry& each) {
            Encode(to, each.first);
            Encode(to, each.second);
        });
    }
    void ReadAll(Reader& from) override {
        _all.clear();
        for (int64_t left = from.Count(); left > 0 && from.Good(); --left) {
            Key key = Decode<Key>(from);
            Base::Apply(SyncOperation::Add, key, Decode<Value>(from));
        }
    }

private:
    template <class Do> void Each(Do&& todo) const {
        for (const Entry& each : _all) todo(each);
    }
    Value Store(SyncOperation operation, const Key& key, Value value) override {
        if (operation == SyncOperation::Clear) {
            _all.clear();
            return Value{};
        }
        for (std::size_t i = 0; i < _all.size(); ++i) {
            if (!(_all[i].first == key)) continue;
            if (operation != SyncOperation::Remove) return std::exchange(_all[i].second, std::move(value));
            Value old = std::move(_all[i].second);
            _all.erase(_all.begin() + static_cast<std::ptrdiff_t>(i));
            return old;
        }
        if (operation != SyncOperation::Remove) _all.emplace_back(key, std::move(value));
        return {};
    }
    void ReportEach() override {
        for (std::size_t i = 0; i < _all.size(); ++i)
            Report({SyncOperation::Add, _all[i].first, {}, _all[i].second, false});
    }
    void Report(const typename Base::Change& change) override {
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Base::Call(Hook, change);
        Base::Report(change);
    }
    std::vector<Entry> _all;
};

template <class Value, auto Hook = nullptr> class SyncList : public SyncCollection<int, Value> {
public:
    using Base = SyncCollection<int, Value>;
    explicit SyncList(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All) : Base(component, seenBy) {}

    const std::vector<Value>& All() const { return _all; }
    auto begin() const { return _all.begin(); }
    auto end() const { return _all.end(); }
    std::size_t size() const { return _all.size(); }
    bool empty() const { return _all.empty(); }
    const Value& operator[](std::size_t at) const { return _all.at(at); }

    void Add(Value value) { Base::Write(SyncOperation::Add, static_cast<int>(_all.size()), std::move(value)); }
    void Add(std::vector<Value> many) {
        if (!_all.empty() || Base::_component.IsSpawned()) {
            for (Value& each : many) Add(std::move(each));
        } else {
            Base::_early = true;
            _all = std::move(many);
        }
    }
    void Insert(int at, Value value) {
        if (at >= 0 && at <= static_cast<int>(_all.size())) Base::Write(SyncOperation::Insert, at, std::move(value));
    }
    void Set(int at, Value value) {
        if (Within(at)) Base::Write(SyncOperation::Set, at, std::move(value));
    }
    void RemoveAt(int at) {
        if (Within(at)) Base::Write(SyncOperation::Remove, at);
    }
    void Clear() { Base::Write(SyncOperation::Clear, 0); }  // reports even if nothing was there

    void WriteAll(Writer& to) const override { Encode(to, _all); }
    void ReadAll(Reader& from) override {
        _all.clear();
        for (int64_t left = from.Count(); left > 0 && from.Good(); --left)
            Base::Apply(SyncOperation::Add, static_cast<int>(_all.size()), Decode<Value>(from));
    }

private:
    bool Within(int at) const { return at >= 0 && at < static_cast<int>(_all.size()); }
    Value Store(SyncOperation operation, const int& key, Value value) override {
        const auto at = _all.begin() + std::clamp<std::ptrdiff_t>(key, 0, static_cast<std::ptrdiff_t>(_all.size()));
        switch (operation) {
        case SyncOperation::Add: _all.push_back(std::move(value)); return {};
        case SyncOperation::Insert: _all.insert(at, std::move(value)); return {};
        case SyncOperation::Clear: _all.clear(); return {};
        case SyncOperation::Set: return Within(key) ? std::exchange(*at, std::move(value)) : Value{};
        case SyncOperation::Remove: {
            if (!Within(key)) return {};
            Value old = std::move(*at);
            _all.erase(at);
            return old;
        }
        case SyncOperation::Complete: break;
        }
        return {};
    }
    void ReportEach() override {
        for (std::size_t i = 0; i < _all.size(); ++i)
            Report({SyncOperation::Add, static_cast<int>(i), {}, _all[i], false});
    }
    void Report(const typename Base::Change& change) override {
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Base::Call(Hook, change);
        Base::Report(change);
    }
    std::vector<Value> _all;
};
