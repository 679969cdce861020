#pragma once
#include "engine/base/Codec.h"

// The names of message types are part of the protocol: a message is known by a key made of its type's name. A sender
// may leave out the optional texts.

struct LogInRequestMessage {
    std::string login, password, version;  // version: the client's own, compared exactly
    std::optional<std::string> loginToken;
};
BOOST_DESCRIBE_STRUCT(LogInRequestMessage, (), (login, password, version, loginToken))

struct LoginResponseMessage {
    std::optional<std::string> loginToken;
    bool isSuccess = false;
    std::optional<std::string> message;
};
BOOST_DESCRIBE_STRUCT(LoginResponseMessage, (), (loginToken, isSuccess, message))

struct ConfirmLoginMessage {
    std::string loginToken;
};
BOOST_DESCRIBE_STRUCT(ConfirmLoginMessage, (), (loginToken))

struct AccountCreateMessage {
    std::string login, password, rePassword, email;
};
BOOST_DESCRIBE_STRUCT(AccountCreateMessage, (), (login, password, rePassword, email))

struct AccountCreateResponseMessage {
    bool isSuccess = false;
    std::optional<std::string> message;
};
BOOST_DESCRIBE_STRUCT(AccountCreateResponseMessage, (), (isSuccess, message))

struct RecoveryPasswordMessage {  // never answered
    std::string metadata;         // a login or an e-mail address
};
BOOST_DESCRIBE_STRUCT(RecoveryPasswordMessage, (), (metadata))

struct ChangePasswordMessage {
    int32_t code = 0;
    std::string metadata, newPassword;
};
BOOST_DESCRIBE_STRUCT(ChangePasswordMessage, (), (code, metadata, newPassword))

struct RecoveryPasswordMessageResponse {  // to ChangePasswordMessage
    bool isSuccess = false;
};
BOOST_DESCRIBE_STRUCT(RecoveryPasswordMessageResponse, (), (isSuccess))
