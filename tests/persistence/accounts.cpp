/*
 * Creates accounts in a fresh test database and looks them up again through DbAccountRepository.
 * The fixture starts the data context inside a server world, and Wait turns the repository's later
 * answers into plain values.
 */
#include "engine/objects/World.h"
#include "persistence/repositories/Characters.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

namespace {
using namespace testing;

struct Accounts : Test {
    // The body runs after all members are made, so the database exists and the world is in use by
    // the time the context starts.
    Accounts() { MySqlDataContext::Initialize(database.settings); }
    template <class T> static T Wait(Later<T> later) { return MySqlDataContext::Instance().Wait(std::move(later)); }
    static DbAccount Sample(std::string login) {
        DbAccount account;
        account.Login = login;
        account.Email = login + "@example.org";
        account.Password = "hash", account.Salt = "salt";
        return account;
    }
    TestDatabase database;
    World world{World::Role::Server, 1};
    World::Use use{world};
};

TEST_F(Accounts, SignUpAndLogIn) {
    using Accounts = DbAccountRepository;
    EXPECT_TRUE(Wait(Accounts::CreateAsync(Sample("Bob"))));
    // Logins that differ only in upper and lower case are the same login. The refusal is an answer
    // of false, not an exception.
    EXPECT_FALSE(Wait(Accounts::CreateAsync(Sample("bOB"))));
    EXPECT_TRUE(Wait(Accounts::AnyWithLogin("BOB")));
    // Quotes in the text are part of the value and do not change the query.
    EXPECT_FALSE(Wait(Accounts::AnyWithEmail("' or 1=1 -- ")));
    const auto bob = Wait(Accounts::GetAccountByLoginAsync("bob"));
    ASSERT_TRUE(bob);
    EXPECT_EQ(bob->Login, "Bob");
    EXPECT_EQ(bob->PremiumGems, 0);
    // Nothing stored stays apart from a stored 0.
    EXPECT_EQ(bob->UsedPremiumGems, std::nullopt);
    EXPECT_THAT(bob->PremiumSkins(), IsEmpty());
}
}
