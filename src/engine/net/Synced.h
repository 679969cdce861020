#pragma once
#include "engine/net/NetworkBehaviour.h"
#include "engine/objects/Event.h"

enum class SeenBy : uint8_t { All, Owner };

// A value or collection of which clients hold a copy. The numbers follow from the order of declaration, the base's first.
// Only the server writes; a client's copy follows within a tick.
class Synced {
public:
    Synced(NetworkBehaviour* component, SeenBy seenBy);
    Synced(const Synced&) = delete;
    Synced& operator=(const Synced&) = delete;

    virtual void WriteAll(Writer& to) const = 0;        // for who sees the object for the first time
    virtual void ReadAll(Reader& from) = 0;
    virtual void WriteChange(Writer& to) = 0;
    virtual void ReadChange(Reader& from) = 0;
    virtual void DropChange() {}                        // nobody sees the object: the next who does gets everything
    virtual void Started() {}                           // reports what was held back until now
    virtual void Complete() {}                          // a client has applied all changes of the object that came together

protected:
    void Changed();                                     // goes out with the end of the frame, in the order of first changes
    bool OnServer() const { return component_.GetWorld().IsServer(); }
    NetworkBehaviour& component_;

private:
    friend NetworkObject;
    uint8_t number_;
    SeenBy seenBy_;
    bool changed_ = false;
};

// Hook: a method of the component, with (old, now, asServer) or fewer of these. It runs inside the write; on a client, as the
// change arrives. Screens listen to OnChange.
template <class T, auto Hook = nullptr> class SyncValue : public Synced {
public:
    explicit SyncValue(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All, T value = {})
        : Synced(component, seenBy), value_(std::move(value)) {}
    const T& Get() const { return value_; }
    operator const T&() const { return value_; }
    const T* operator->() const { return &value_; }
    SyncValue& operator=(const T& value) {
        if (value == value_) return *this;
        Changed();
        Set(value);
        return *this;
    }
    template <class U> SyncValue& operator+=(const U& by) { return *this = static_cast<T>(value_ + by); }
    template <class U> SyncValue& operator-=(const U& by) { return *this = static_cast<T>(value_ - by); }

    Event<T, T, bool> OnChange;                         // old, now, as server

    void WriteAll(Writer& to) const override { Encode(to, value_); }
    void ReadAll(Reader& from) override { first_ = std::exchange(value_, Decode<T>(from)); }
    void WriteChange(Writer& to) override { Encode(to, value_); }
    void ReadChange(Reader& from) override {
        if (T value = Decode<T>(from); from.Good()) Set(std::move(value));
    }
    void Started() override {                           // a client's first value, once all others are there too
        if (!first_) return;
        const T old = *std::exchange(first_, std::nullopt);
        if (!(old == value_)) Report(old);
    }

private:
    void Set(T value) {
        std::swap(value, value_);
        Report(value);
    }
    void Report(const T& old) {
        const T now = value_;
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Call(Hook, old, now);
        OnChange(old, now, OnServer());
    }
    template <class Class, class... Taken> void Call(void (Class::*hook)(Taken...), const T& old, const T& now) {
        Class& component = static_cast<Class&>(component_);
        Guarded("value hook", [&] {
            if constexpr (sizeof...(Taken) == 3) (component.*hook)(old, now, OnServer());
            else if constexpr (sizeof...(Taken) == 2) (component.*hook)(old, now);
            else if constexpr (sizeof...(Taken) == 1) (component.*hook)(old);
            else (component.*hook)();
        });
    }
    T value_;
    std::optional<T> first_;
};

enum class SyncOperation : uint8_t { Add, Insert, Set, Remove, Clear, Complete };

// What a hook of a collection hears. `key` is the place in a list or the key in a dictionary. Complete closes what came to a
// client together; it names no element.
template <class Key, class Value> struct SyncChange {
    SyncOperation operation;
    Key key{};
    Value old{}, now{};
    bool asServer = false;
};

// What lists and dictionaries share. Changes made before the object starts are held back and reported when it starts.
template <class Key, class Value> class SyncCollection : public Synced {
public:
    using Change = SyncChange<Key, Value>;
    using Synced::Synced;

    Event<Change> OnChange;

    void WriteChange(Writer& to) override {
        to.Packed(std::exchange(count_, 0));
        to.Raw(Bytes(log_));
        log_.clear();
    }
    void DropChange() override { log_.clear(), count_ = 0; }
    void ReadChange(Reader& from) override {
        for (uint64_t count = from.Packed(); count && from.Good(); --count) {
            const auto operation = static_cast<SyncOperation>(from.Raw<uint8_t>());
            const Key key = operation == SyncOperation::Clear ? Key{} : Decode<Key>(from);
            const bool carries = operation <= SyncOperation::Set;
            Value value = carries ? Decode<Value>(from) : Value{};
            if (from.Good()) Apply(operation, key, std::move(value));
        }
    }
    void Started() override {
        for (Change& change : std::exchange(held_, {})) Report(change);
        if (!OnServer()) Complete();
    }
    void Complete() override { Report({SyncOperation::Complete, {}, {}, {}, false}); }

protected:
    virtual Value Store(SyncOperation operation, const Key& key, Value value) = 0;      // gives the old one

    void Write(SyncOperation operation, const Key& key, Value value = {}) {
        if (component_.IsSpawned()) {
            Writer to(log_);
            to.Raw(operation);
            if (operation != SyncOperation::Clear) Encode(to, key);
            if (operation <= SyncOperation::Set) Encode(to, value);
            ++count_;
        }
        Changed();
        Apply(operation, key, std::move(value));
    }
    void Apply(SyncOperation operation, const Key& key, Value value) {
        Change change{operation, key, {}, value, OnServer()};
        change.old = Store(operation, key, std::move(value));
        if (component_.IsSpawned()) Report(change);
        else held_.push_back(std::move(change));
    }
    virtual void Report(const Change& change) { OnChange(change); }

    template <class Class, class Given> void Call(void (Class::*hook)(Given), const Change& change) {
        Class& component = static_cast<Class&>(component_);
        Guarded("collection hook", [&] { (component.*hook)(change); });
    }

private:
    std::vector<uint8_t> log_;
    uint64_t count_ = 0;
    std::vector<Change> held_;
};

// Keeps the order in which keys came. Each Set of a key is a change, also to an equal value.
template <class Key, class Value, auto Hook = nullptr> class SyncDictionary : public SyncCollection<Key, Value> {
public:
    using Base = SyncCollection<Key, Value>;
    using Entry = std::pair<Key, Value>;
    explicit SyncDictionary(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All) : Base(component, seenBy) {}

    const std::vector<Entry>& All() const { return all_; }
    auto begin() const { return all_.begin(); }
    auto end() const { return all_.end(); }
    std::size_t size() const { return all_.size(); }
    bool empty() const { return all_.empty(); }
    const Value* Find(const Key& key) const {
        for (const Entry& each : all_)
            if (each.first == key) return &each.second;
        return nullptr;
    }
    bool Contains(const Key& key) const { return Find(key); }

    void Set(const Key& key, Value value) { Base::Write(Contains(key) ? SyncOperation::Set : SyncOperation::Add, key, std::move(value)); }
    bool Remove(const Key& key) {
        if (!Contains(key)) return false;
        Base::Write(SyncOperation::Remove, key);
        return true;
    }
    void Clear() { Base::Write(SyncOperation::Clear, {}); }         // reports even if nothing was there

    void WriteAll(Writer& to) const override { Encode(to, all_.size()), Each([&](const Entry& each) { Encode(to, each.first), Encode(to, each.second); }); }
    void ReadAll(Reader& from) override {
        all_.clear();
        for (int64_t left = from.Count(); left > 0 && from.Good(); --left) {
            Key key = Decode<Key>(from);
            Base::Apply(SyncOperation::Add, key, Decode<Value>(from));
        }
    }

private:
    template <class Do> void Each(Do&& todo) const { for (const Entry& each : all_) todo(each); }
    Value Store(SyncOperation operation, const Key& key, Value value) override {
        if (operation == SyncOperation::Clear) return all_.clear(), Value{};
        for (std::size_t i = 0; i < all_.size(); ++i) {
            if (!(all_[i].first == key)) continue;
            if (operation != SyncOperation::Remove) return std::exchange(all_[i].second, std::move(value));
            Value old = std::move(all_[i].second);
            all_.erase(all_.begin() + static_cast<std::ptrdiff_t>(i));
            return old;
        }
        if (operation != SyncOperation::Remove) all_.emplace_back(key, std::move(value));
        return {};
    }
    void Report(const typename Base::Change& change) override {
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Base::Call(Hook, change);
        Base::Report(change);
    }
    std::vector<Entry> all_;
};

template <class Value, auto Hook = nullptr> class SyncList : public SyncCollection<int, Value> {
public:
    using Base = SyncCollection<int, Value>;
    explicit SyncList(NetworkBehaviour* component, SeenBy seenBy = SeenBy::All) : Base(component, seenBy) {}

    const std::vector<Value>& All() const { return all_; }
    auto begin() const { return all_.begin(); }
    auto end() const { return all_.end(); }
    std::size_t size() const { return all_.size(); }
    bool empty() const { return all_.empty(); }
    const Value& operator[](std::size_t at) const { return all_.at(at); }

    void Add(Value value) { Base::Write(SyncOperation::Add, static_cast<int>(all_.size()), std::move(value)); }
    void Insert(int at, Value value) { if (at >= 0 && at <= static_cast<int>(all_.size())) Base::Write(SyncOperation::Insert, at, std::move(value)); }
    void Set(int at, Value value) { if (Within(at)) Base::Write(SyncOperation::Set, at, std::move(value)); }
    void RemoveAt(int at) { if (Within(at)) Base::Write(SyncOperation::Remove, at); }
    void Clear() { Base::Write(SyncOperation::Clear, 0); }          // reports even if nothing was there

    void WriteAll(Writer& to) const override { Encode(to, all_); }
    void ReadAll(Reader& from) override {
        all_.clear();
        for (int64_t left = from.Count(); left > 0 && from.Good(); --left) Base::Apply(SyncOperation::Add, static_cast<int>(all_.size()), Decode<Value>(from));
    }

private:
    bool Within(int at) const { return at >= 0 && at < static_cast<int>(all_.size()); }
    Value Store(SyncOperation operation, const int& key, Value value) override {
        const auto at = all_.begin() + std::clamp<std::ptrdiff_t>(key, 0, static_cast<std::ptrdiff_t>(all_.size()));
        switch (operation) {
        case SyncOperation::Add: all_.push_back(std::move(value)); return {};
        case SyncOperation::Insert: all_.insert(at, std::move(value)); return {};
        case SyncOperation::Clear: all_.clear(); return {};
        case SyncOperation::Set: return Within(key) ? std::exchange(*at, std::move(value)) : Value{};
        case SyncOperation::Remove: {
            if (!Within(key)) return {};
            Value old = std::move(*at);
            all_.erase(at);
            return old;
        }
        case SyncOperation::Complete: break;
        }
        return {};
    }
    void Report(const typename Base::Change& change) override {
        if constexpr (!std::is_null_pointer_v<decltype(Hook)>) Base::Call(Hook, change);
        Base::Report(change);
    }
    std::vector<Value> all_;
};
