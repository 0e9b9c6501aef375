using System.Globalization;

namespace Engine;

/// <summary>
/// Music or a sound written down, a few hundred bytes for a minute. It is worked out when someone hears it first.
/// </summary>
/// <remarks>
/// <code>
/// # a remark
/// tempo 60                          beats a minute
/// loops                             what rings past the end goes on at the beginning
/// room 0.3                          echo; without the line there is none
/// level -22                         how loud the whole is, in decibels
/// harp = string step 1/2 pan -0.3   a part: its instrument, then whatever is to differ from it
/// harp: D3 A3 . D4+F4 _ A4 | %      a note or chord a step; "." rests, "_" holds on, "%" is the last bar again
/// </code>
/// Further lines of a part go on where the last one ended.
/// </remarks>
internal sealed class Score
{
    public const string Extension = ".score";

    /// <summary>The room rings on for so long.</summary>
    private const float RoomTail = 2;

    private static readonly char[] Blanks = [' ', '\t'];

    private readonly Dictionary<string, Part> parts = [];
    private float beats;

    public float Tempo { get; private set; } = 60;
    public bool Loops { get; private set; }
    public float Room { get; private set; }
    public float Level { get; private set; } = -24;
    public IEnumerable<Part> Parts => parts.Values;

    /// <summary>How long it sounds.</summary>
    public float Seconds => Loops
        ? beats * 60 / Tempo
        : Parts.SelectMany(part => part.Notes.Select(note => (note.Start + (part.Instrument.Holds ? note.Beats : 0)) * 60 / Tempo + part.Instrument.Ring)).Max()
            + (Room > 0 ? RoomTail : 0);

    /// <exception cref="InvalidDataException">Names the line that is wrong.</exception>
    public static Score Read(string text)
    {
        var score = new Score();
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            try
            {
                score.ReadLine(lines[i].Trim());
            }
            catch (Exception exception) when (exception is FormatException or KeyNotFoundException or OverflowException)
            {
                throw new InvalidDataException($"line {i + 1}: {exception.Message}", exception);
            }
        }
        if (!score.Parts.Any(static part => part.Notes.Count > 0))
            throw new InvalidDataException("has no notes");

        score.beats = score.Parts.Max(static part => part.Length);
        return score;
    }

    public SoundClip ToClip(string name) => new(name, Seconds, Synthesizer.Rate, 2, () => new Synthesizer(this).Play());

    private void ReadLine(string line)
    {
        if (line == "" || line[0] == '#')
            return;

        var words = line.Split(Blanks, StringSplitOptions.RemoveEmptyEntries);
        if (words[0].EndsWith(':'))
        {
            if (!parts.TryGetValue(words[0][..^1], out var part))
                throw new FormatException($"there is no part {words[0][..^1]}");
            part.Read(words.AsSpan(1));
        }
        else if (words is [var name, "=", var instrument, ..])
        {
            parts.Add(name, new Part(Instrument.Find(instrument), words.AsSpan(3)));
        }
        else
        {
            ReadSetting(words);
        }
    }

    private void ReadSetting(string[] words)
    {
        switch (words)
        {
            case ["loops"]: Loops = true; break;
            case ["tempo", var value]: Tempo = Number(value); break;
            case ["room", var value]: Room = Number(value); break;
            case ["level", var value]: Level = Number(value); break;
            default: throw new FormatException($"'{string.Join(' ', words)}' says nothing");
        }
    }

    /// <summary>"0.5" or "1/2".</summary>
    internal static float Number(string text)
    {
        var slash = text.IndexOf('/', StringComparison.Ordinal);
        return slash < 0 ? Parse(text) : Parse(text[..slash]) / Parse(text[(slash + 1)..]);

        static float Parse(string number) => float.TryParse(number, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"'{number}' is no number");
    }

    /// <param name="Start">In beats, as its length.</param>
    /// <param name="Pitch">In hertz.</param>
    internal readonly record struct Note(float Start, float Beats, float Pitch);

    /// <summary>What one instrument plays.</summary>
    internal sealed class Part
    {
        private readonly float step = 1;
        private readonly List<Note> lastBar = [];
        private float barStart;

        public Part(Instrument instrument, ReadOnlySpan<string> changes)
        {
            Instrument = instrument;
            for (var i = 0; i + 1 < changes.Length; i += 2)
            {
                var value = Number(changes[i + 1]);
                switch (changes[i])
                {
                    case "step": step = value; break;
                    case "pan": Pan = value; break;
                    case "volume": Volume = value; break;
                    case "attack": Instrument = Instrument with { Attack = value }; break;
                    case "ring": Instrument = Instrument with { Ring = value }; break;
                    case "bright": Instrument = Instrument with { Brightness = value }; break;
                    case "glide": Instrument = Instrument with { Glide = value }; break;
                    default: throw new FormatException($"a part has no '{changes[i]}'");
                }
            }
        }

        public Instrument Instrument { get; }

        /// <summary>From −1, left, to 1.</summary>
        public float Pan { get; }

        /// <summary>In decibels.</summary>
        public float Volume { get; }
        public List<Note> Notes { get; } = [];

        /// <summary>In beats.</summary>
        public float Length { get; private set; }

        public void Read(ReadOnlySpan<string> words)
        {
            foreach (var word in words)
            {
                switch (word)
                {
                    case "|": EndBar(); break;
                    case "%": RepeatBar(); break;
                    case "_": Hold(); break;
                    case ".": Length += step; break;
                    default:
                        foreach (var pitch in word.Split('+'))
                            Notes.Add(new(Length, step, PitchOf(pitch)));
                        Length += step;
                        break;
                }
            }
            EndBar();
        }

        private void EndBar()
        {
            if (Length == barStart)
                return;

            lastBar.Clear();
            lastBar.AddRange(Notes.Where(note => note.Start >= barStart).Select(note => note with { Start = note.Start - barStart }));
            lastBar.Add(new(Length - barStart, 0, 0));
            barStart = Length;
        }

        private void RepeatBar()
        {
            if (lastBar.Count == 0)
                throw new FormatException("there is no bar before '%'");

            Notes.AddRange(lastBar.SkipLast(1).Select(note => note with { Start = note.Start + Length }));
            Length += lastBar[^1].Start;
        }

        private void Hold()
        {
            for (var i = Notes.Count - 1; i >= 0 && Notes[i].Start + Notes[i].Beats >= Length - step / 8; i--)
                Notes[i] = Notes[i] with { Beats = Notes[i].Beats + step };
            Length += step;
        }

        /// <summary>"A4", "F#3", "Bb2", or hertz.</summary>
        private static float PitchOf(string name)
        {
            if (char.IsAsciiDigit(name[0]))
                return Number(name);

            var tone = "C D EF G A B".IndexOf(name[0], StringComparison.Ordinal);
            var shift = name.Length < 3 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => throw new FormatException($"'{name}' is no note") };
            return tone >= 0 && name.Length is 2 or 3 && char.IsAsciiDigit(name[^1])
                ? 440 * MathF.Pow(2, (name[^1] - '4') + (tone + shift - 9) / 12f)
                : throw new FormatException($"'{name}' is no note");
        }
    }
}
