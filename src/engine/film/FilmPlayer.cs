namespace Engine;

/// <summary>
/// Plays a film in real time, as its sound is played. Its pictures are unpacked beside the game, one ahead; on a busy machine
/// some are left out, and the film keeps its length.
/// </summary>
public sealed class FilmPlayer : Component
{
    private Film? film;
    private FilmUnpacker? unpacker;
    private Texture? texture;
    private string preparing = "";
    private double time;
    private int beganIn;

    /// <summary>Shows the picture; cut to its shape, never stretched.</summary>
    [Optional] public Picture? Screen;

    /// <summary>Plays the sound.</summary>
    [Optional] public SoundSource? Sound;

    /// <summary>Begins anew at its end. Otherwise it stops there and keeps its last picture.</summary>
    public bool Loops { get; set; }

    /// <summary>The file. Another one is opened by the next <see cref="Prepare"/>.</summary>
    public string Path { get; set; } = "";

    /// <summary>Told why a film cannot be played.</summary>
    public Signal<string> OnError = new();

    public bool IsPrepared => film is not null;
    public bool IsPlaying { get; private set; }
    public int FrameCount => film?.FrameCount ?? 0;

    /// <summary>In seconds. Setting it goes on from there.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, film?.Length ?? 0);
            if (Sound.Exists() && IsPlaying)
                Sound.Time = (float)time;
        }
    }

    /// <summary>The picture that is due.</summary>
    public int Frame
    {
        get => film is null ? 0 : Math.Min(film.FrameCount - 1, (int)(time * film.FrameRate));
        set => Time = film is null ? 0 : value / film.FrameRate;
    }

    /// <summary>Opens the film without playing it. Some frames later it is prepared, or <see cref="OnError"/> tells why not.</summary>
    public void Prepare()
    {
        Stop();
        Close();
        var (path, opened, problem) = (preparing = Path, (Film?)null, "");
        Work.Run(() =>
        {
            try
            {
                using var file = File.OpenRead(path);
                opened = Film.Read(file);
            }
            catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
            {
                problem = exception.Message;
            }
        }, () =>
        {
            // Another one may have been asked for, or nobody is there any more.
            if (!this.Exists() || preparing != path || film is not null)
                return;

            if (opened is null)
                OnError.Raise(problem);
            else
                Open(opened);
        });
    }

    /// <summary>Plays on from where it is.</summary>
    public void Play()
    {
        if (film is null || IsPlaying || !IsLive)
            return;

        (IsPlaying, beganIn) = (true, Clock.Frame);
        if (!Sound.Exists())
            return;

        Sound.Clip = film.Sound;
        Sound.Play();
        Sound.Time = (float)time;
    }

    public void Pause()
    {
        IsPlaying = false;
        if (Sound.Exists())
            Sound.Stop();
    }

    /// <summary>Back to the beginning.</summary>
    public void Stop()
    {
        Pause();
        time = 0;
    }

    protected internal override void EachFrame()
    {
        if (film is null || unpacker is null || texture is null)
            return;

        if (IsPlaying)
            Advance(film);
        if (unpacker.TryTake(texture.Pixels!))
            texture.MarkDirty(0, texture.Height);
        unpacker.Want(Frame);
        if (Screen.Exists())
            Screen.Part = PartFor(Screen.Box.Size);
    }

    protected internal override void WhenDisabled() => Pause();

    protected internal override void WhenDestroyed() => Close();

    private void Open(Film opened)
    {
        film = opened;
        texture = new Texture(film.Width, film.Height, new byte[film.Width * film.Height * 4]);
        unpacker = new FilmUnpacker(film);
        if (Screen.Exists())
            Screen.Texture = texture;
    }

    private void Close()
    {
        unpacker?.Dispose();
        (film, unpacker, texture) = (null, null, null);
    }

    private void Advance(Film playing)
    {
        time += beganIn == Clock.Frame ? 0 : Clock.UnscaledDelta;
        if (time < playing.Length)
            return;

        if (Loops)
        {
            Time = time % playing.Length;
            return;
        }
        time = playing.Length;
        Pause();
    }

    /// <summary>The middle of the picture, in the shape of what shows it.</summary>
    private Rect PartFor(System.Numerics.Vector2 size)
    {
        var wider = film!.Width * size.Y / Math.Max(1, film.Height * size.X);
        return wider > 1 ? new(0.5f - 0.5f / wider, 0, 1 / wider, 1) : new(0, 0.5f - 0.5f * wider, 1, wider);
    }
}
