#pragma once
// Frame and play times as the services count them, in seconds.

namespace services {

class TimeUtils {
public:
    static float CappedUnscaledDeltaTime();  // of a frame; a machine that slept has not played
    static float UnscaledDeltaTime();        // the same with the configuration's larger cap
    static double TotalPlaytime();           // over all launches
    static double SessionPlaytime();
    static int FramesPerSecond(float frameSeconds);

    static void Update();  // every frame
};

}  // namespace services
