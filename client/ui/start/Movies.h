#pragma once

// Films of the client. Each is fetched once, in the background; until then there is none.

namespace halvard::UIMgr {

void InitUIVideoPlayer();  // fetches those of the start, once the boot configuration is known
void LoadLoginMovieFromURL();
void LoadCharacterCreateMovieFromURL();
void StopCharacterCreateMovieDownloads();  // what is missing then is fetched at the next start
void LoadIntroStageMovieFromURL();
void LoadTeleportMovieFromURL();

// Before the player's view, while the character travels.
void PlayTeleportMovie();
void StopTeleportMovie();

}  // namespace halvard::UIMgr
