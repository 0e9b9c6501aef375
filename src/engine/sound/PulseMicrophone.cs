/*
 * Records one channel of floats by calling the PulseAudio simple API through function pointers.
 * Start opens a stream and hands it to a background thread, which reads chunk after chunk into the
 * caller's buffer and closes the stream at the end. The two threads share a Recording: the reader
 * moves its Position, and Stop sets its flag.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Records through the sound server of Linux, on a thread of its own.</summary>
internal sealed unsafe class PulseMicrophone : Microphone
{
    private const int RecordStream = 2, Float32 = 5;
    private const int ReadsASecond = 20;

    private readonly delegate* unmanaged[Cdecl]<byte*, byte*, int, byte*, byte*, SampleFormat*, void*, Buffering*, int*, nint> open;
    private readonly delegate* unmanaged[Cdecl]<nint, float*, nuint, int*, int> read;
    private readonly delegate* unmanaged[Cdecl]<nint, void> close;
    private Recording? recording;

    private PulseMicrophone(nint library)
    {
        open = (delegate* unmanaged[Cdecl]<byte*, byte*, int, byte*, byte*, SampleFormat*, void*, Buffering*, int*, nint>)NativeLibrary.GetExport(library, "pa_simple_new");
        read = (delegate* unmanaged[Cdecl]<nint, float*, nuint, int*, int>)NativeLibrary.GetExport(library, "pa_simple_read");
        close = (delegate* unmanaged[Cdecl]<nint, void>)NativeLibrary.GetExport(library, "pa_simple_free");
    }

    public override int Position => recording?.Position ?? 0;

    /// <summary>Null on a machine without the library.</summary>
    public static PulseMicrophone? Find() => OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libpulse-simple.so.0", out var library) ? new(library) : null;

    public override bool Start(float[] buffer, int rate)
    {
        Stop();
        // At a rate of 48000 a chunk is 2400 samples, 50 ms, and Position grows in such steps.
        var chunk = rate / ReadsASecond;
        var format = new SampleFormat(Float32, (uint)rate, 1);
        var buffering = new Buffering(uint.MaxValue, uint.MaxValue, uint.MaxValue, uint.MaxValue, (uint)(chunk * sizeof(float)));
        nint stream;
        fixed (byte* name = "Twin Realms\0"u8)
            stream = open(null, name, RecordStream, null, name, &format, null, &buffering, null);
        if (stream == 0)
            return false;

        // The thread gets its own reference, because Stop clears the field and a later Start fills
        // it with another recording.
        var started = recording = new Recording();
        new Thread(() => Record(started, stream, buffer, chunk)) { IsBackground = true, Name = nameof(Microphone) }.Start();
        return true;
    }

    /// <summary>
    /// Does not wait for the thread: a read under way may still write one chunk into the buffer.
    /// Position gives 0 from here on, so it must be read before.
    /// </summary>
    public override void Stop()
    {
        recording?.IsStopped = true;
        recording = null;
    }

    private void Record(Recording into, nint stream, float[] buffer, int chunk)
    {
        // Pinned for the whole recording, since native code writes to this address.
        fixed (float* samples = buffer)
        {
            // Only whole chunks are read: with 5000 places and chunks of 2400 it ends at 4800. A
            // failed read ends it too.
            while (!into.IsStopped && into.Position + chunk <= buffer.Length && read(stream, samples + into.Position, (nuint)(chunk * sizeof(float)), null) >= 0)
                into.Position += chunk;
        }
        // Closed by the thread that reads, so the stream is not freed during a read.
        close(stream);
    }

    private sealed class Recording
    {
        /// <summary>
        /// Raised only after a read has returned, so the samples below it are complete.
        /// </summary>
        public volatile int Position;
        public volatile bool IsStopped;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct SampleFormat(int Format, uint Rate, byte Channels);

    /// <summary>In bytes; the largest number leaves the choice to the server.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Buffering(uint Longest, uint Target, uint BeforePlaying, uint LeastRequest, uint Fragment);
}
