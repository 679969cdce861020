# Writes the program's version: its number and, behind it, a short hash of everything that says how client and server
# talk, which are the headers and the sources that write bytes or list an object's components, and of the content that
# both must know. So two programs that cannot understand each other never have one version, while a server mended
# elsewhere keeps its players.
#   cmake -D number=1.0.0 -D root=CHECKOUT -D to=FILE -P tools/version.cmake
file(GLOB_RECURSE files RELATIVE ${root} ${root}/src/*.h ${root}/src/*.cpp)
list(FILTER files EXCLUDE REGEX "^src/client/")
foreach(file ${files})
  file(READ ${root}/${file} text)
  if(file MATCHES "\\.h$" OR text MATCHES "Writer|Templates::Register|BOOST_DESCRIBE")
    string(REGEX REPLACE "//[^\n]*|[ \n]+" "" text "${text}")         # neither comments nor line breaks reach the network
    string(SHA256 hash "${hash}${text}")
  endif()
endforeach()
file(GLOB known ${root}/content/items/*.json ${root}/content/monsters.json ${root}/content/maps/*.tmj)
foreach(file ${known})
  file(SHA256 ${file} text)
  string(SHA256 hash "${hash}${text}")
endforeach()
string(SUBSTRING ${hash} 0 6 hash)
file(CONFIGURE OUTPUT ${to} CONTENT "#include \"foundation/Version.h\"\n\nconst char* const GameVersion = \"${number}-${hash}\";\n")
