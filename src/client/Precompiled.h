// The precompiled header of the client: what nearly all of its files include. It is a file of its own because CMake
// does not rebuild when a list of headers in CMakeLists.txt changes.
#pragma once
#include "player/Player.h"
#include <QDateTime>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QtQml/qqmlprivate.h>
