# cmake -P tests/four-worlds/build.cmake
# The built game with four worlds of twelve levels and full mode lists: build/four-worlds/plinto.
set(root ${CMAKE_CURRENT_LIST_DIR}/../..)
set(game ${root}/build/four-worlds)
file(REMOVE_RECURSE ${game})
file(COPY ${root}/build/release/plinto ${root}/build/release/assets DESTINATION ${game})
file(COPY ${CMAKE_CURRENT_LIST_DIR}/levels DESTINATION ${game}/assets)

file(READ ${game}/assets/config/game-config.json config)
file(READ ${CMAKE_CURRENT_LIST_DIR}/catalogue.json catalogue)
foreach(list worlds ramadanLevels redBlueLevels stickLevels premiumModeLevels)
  string(JSON rows GET "${catalogue}" ${list})
  string(JSON config SET "${config}" ${list} "${rows}")
endforeach()
file(WRITE ${game}/assets/config/game-config.json "${config}")
