#pragma once

// Registers the components of every kind of networked object. Server and client call it once, before their worlds run.
void RegisterGameTemplates();
