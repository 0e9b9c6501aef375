using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Plays the mixed voices on the machine's sound card.</summary>
internal static unsafe class SoundCard
{
    /// <summary>Between two times that the card takes sound, in milliseconds.</summary>
    private const long LongestPause = 500;

    private static VoiceMixer? source;
    private static AudioStream stream;
    private static long lastTaken;

    /// <summary>False when the machine has no sound card or another program keeps it.</summary>
    public static bool Open(VoiceMixer mixer)
    {
        SetTraceLogLevel(TraceLogLevel.None);
        HushLinux();
        InitAudioDevice();
        SetTraceLogLevel(TraceLogLevel.Warning);
        if (!IsAudioDeviceReady())
            return false;

        source = mixer;
        stream = LoadAudioStream(VoiceMixer.Rate, 32, 2);
        SetAudioStreamCallback(stream, &Fill);
        PlayAudioStream(stream);
        return true;
    }

    public static void Close()
    {
        source = null;

        // The library would wait for ever for a sound server that was restarted or has ended.
        if (Environment.TickCount64 - Volatile.Read(ref lastTaken) > LongestPause)
            return;

        UnloadAudioStream(stream);
        CloseAudioDevice();
    }

    /// <summary>The sound library of Linux writes thirty lines to the console when it finds no card; one is enough.</summary>
    private static void HushLinux()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int code, nint format) { }

    // Runs on the sound card's thread.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        Volatile.Write(ref lastTaken, Environment.TickCount64);
        var samples = new Span<float>(buffer, (int)frames * 2);
        if (source is { } mixer)
            mixer.Fill(samples);
        else
            samples.Clear();
    }
}
