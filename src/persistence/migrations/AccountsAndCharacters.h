/*
 * Declares migrations as types through a macro, so that each needs just one line here and a body
 * for Up elsewhere.
 */
#pragma once
#include "persistence/migrations/Migrations.h"

// The type's own spelling becomes the migration's name. Renaming a type therefore changes its name
// as well.
#define MIGRATION(Class, ...)                                                   \
    struct Class : IMigration {                                                 \
        std::array<int, 3> Version() const override { return {__VA_ARGS__}; }   \
        std::string Name() const override { return #Class; }                    \
        void Up(DbConnection& connection) const override;                       \
    }

MIGRATION(AlterLongProperties, 0, 59, 3);               // 64 bits for what outgrew 32
MIGRATION(AddPremiumFieldsToDbAccount, 0, 60, 0);
MIGRATION(AddPvpAndPkPointsToDbCharacter, 0, 63, 1);
MIGRATION(AlterAccountStorageItemDataType, 0, 63, 1);
MIGRATION(AddSiegeToDbCastleStatus, 0, 64, 0);
