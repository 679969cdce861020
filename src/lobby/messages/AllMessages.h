#pragma once
#include "lobby/messages/CharacterMessages.h"
#include "lobby/messages/LoginMessages.h"
#include "lobby/messages/ReservedMessages.h"

// Every type of message, for tests and tools that go through all of them. Their 16-bit keys have to differ.
using AllMessages = boost::mp11::mp_list<AccountCreateMessage, AccountCreateResponseMessage, BanRequestMessage,
    ChangePasswordMessage, CharacterCreateMessage, CharacterCreateResponseMessage, CharacterSelectMessage,
    CharacterSelectReconnectResponseMessage, CharacterSelectResponseMessage, ConfirmLoginMessage, ConnectedMessage,
    DeleteCharacteMessage, GameCommunicateMessage, HuntingBoardRequestMessage, HuntingBoardResponseMessage,
    KickRequestMessage, LoadCharactersRequestMessage, LoadCharactersResponseMessage, LogInRequestMessage,
    LoginAdminRequestMessage, LoginAdminResponseMessage, LoginResponseMessage, LogoutMessage,
    MonstersStatusRequestMessage, MonstersStatusResponseMessage, OnlinePlayersBoardRequestMessage,
    OnlinePlayersBoardResponseMessage, OnlinePlayersRequestMessage, OnlinePlayersResponseMessage,
    ReconnectRequestMessage, ReconnectResponseMessage, RecoveryPasswordMessage, RecoveryPasswordMessageResponse,
    ServerMessageMessage, TurnOffServerRequestMessage>;
