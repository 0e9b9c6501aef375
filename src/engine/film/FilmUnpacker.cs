/*
 * Runs one background thread that fills a single picture buffer, which the game copies from
 * without ever being held up. Want notes a frame and wakes the thread, Run unpacks it under the
 * lock, and a later TryTake copies it out. Dispose ends the thread.
 */
namespace Engine;

/// <summary>Unpacks the picture that is wanted last, on a thread of its own.</summary>
internal sealed class FilmUnpacker : IDisposable
{
    private readonly Film film;
    private readonly byte[] pixels;
    private readonly AutoResetEvent isWanted = new(false);
    private readonly Lock taking = new();
    /// <summary>
    /// At -1 nothing has been asked for yet, and Run goes back to waiting.
    /// </summary>
    private volatile int wanted = -1;
    private volatile bool isOver;
    private int unpacked = -1;
    private int taken = -1;

    public FilmUnpacker(Film film)
    {
        (this.film, pixels) = (film, new byte[film.Width * film.Height * 4]);
        new Thread(Run) { Name = "Film", IsBackground = true }.Start();
    }

    public void Want(int frame)
    {
        if (wanted == frame)
            return;

        wanted = frame;
        isWanted.Set();
    }

    /// <summary>Copies the newest picture, if there is one since the last call. Never waits for it.</summary>
    public bool TryTake(byte[] copy)
    {
        // Fails while a picture is being unpacked; the caller then keeps its old one and tries
        // again later.
        if (!taking.TryEnter())
            return false;

        try
        {
            if (unpacked == taken)
                return false;

            pixels.CopyTo(copy, 0);
            taken = unpacked;
            return true;
        }
        finally
        {
            taking.Exit();
        }
    }

    public void Dispose()
    {
        isOver = true;
        isWanted.Set();
    }

    private void Run()
    {
        while (!isOver)
        {
            isWanted.WaitOne();
            // Read only after the wake-up, so of several calls to Want during one unpacking just
            // the last counts.
            var frame = wanted;
            if (isOver || frame < 0)
                continue;

            lock (taking)
            {
                film.Unpack(frame, pixels);
                unpacked = frame;
            }
        }
    }
}
