// What nearly every file of the window includes. (CMake would not notice a change of such a list in its own files.)
#pragma once
#include "player/Player.h"
#include <QDateTime>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QtQml/qqmlprivate.h>
