using System.Numerics;
using Engine;

/// <summary>Up to three short lines over the play field, the newest at the bottom. Each goes by itself.</summary>
public sealed class UI_Alarm_Message : UIBase
{
    private const int m_totalCount = 3;
    private const float MoveSeconds = 0.5f;
    private const float StaySeconds = 4;

    /// <summary>How far a line comes from below, and goes upwards.</summary>
    private const float Travel = 26;

    private readonly List<Line> lines = [];
    private int m_currentNum;

    /// <summary>One more than are seen: the oldest still fades when a new one comes. Each lies where a line is after so many newer ones.</summary>
    public Box[] m_Messages = [];
    public Label[] m_Texts = [];

    /// <param name="type">A warning, in red.</param>
    public void AddMessage(string value, bool type)
    {
        m_Texts[m_currentNum].Text = $"<color={(type ? "#FF4747" : "#FFFFFF")}>{value}</color>";
        foreach (var line in lines)
        {
            if (line.IsShown)
                MoveUp(line);
        }
        BringIn(lines[m_currentNum]);
        m_currentNum = (m_currentNum + 1) % lines.Count;
    }

    /// <summary>Takes the oldest line away.</summary>
    public void RemoveMessage()
    {
        Line? oldest = null;
        foreach (var line in lines)
        {
            if (line.IsShown && !line.IsLeaving && (oldest is null || line.Position > oldest.Position))
                oldest = line;
        }
        if (oldest is not null)
            FadeOut(oldest, oldest.Box.Place);
    }

    /// <summary>Adds a red line.</summary>
    public static void Warn(TextEnum message)
    {
        if (PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarms))
            alarms.AddMessage(TextDataTable.instance.GetText(message), true);
    }

    public override void OnAwake()
    {
        foreach (var box in m_Messages)
        {
            lines.Add(new(box, box.Owner.Get<Group>()!, box.Place));
            box.Owner.Active = false;
        }
    }

    protected override void EachFrame()
    {
        foreach (var line in lines)
        {
            if (line.Timer.Tick() && !line.IsLeaving)
                FadeOut(line, line.Box.Place);
        }
    }

    protected override void WhenDestroyed()
    {
        foreach (var line in lines)
            line.Moving?.Stop();
    }

    private void BringIn(Line line)
    {
        line.Moving?.Stop();
        (line.Position, line.IsLeaving, line.IsShown) = (0, false, true);
        (line.Group.Alpha, line.Box.Place) = (0, PlaceAt(0) - new Vector2(0, Travel));
        line.Moving = Move(line, PlaceAt(0), 1);
        line.Timer.SetTimer(StaySeconds);
    }

    private void MoveUp(Line line)
    {
        if (line.IsLeaving)
            return;

        if (line.Moving is { IsPlaying: true })
        {
            line.Moving.Stop();
            (line.Box.Place, line.Group.Alpha) = (PlaceAt(line.Position), 1);
        }
        if (++line.Position == m_totalCount)
            FadeOut(line, PlaceAt(m_totalCount) - new Vector2(0, Travel));
        else
            line.Moving = Move(line, PlaceAt(line.Position), 1);
    }

    private void FadeOut(Line line, Vector2 from)
    {
        line.Moving?.Stop();
        line.IsLeaving = true;
        line.Box.Place = from;
        line.Moving = Move(line, from + new Vector2(0, Travel), 0).WhenComplete(() => line.IsShown = false);
    }

    private Vector2 PlaceAt(int position) => lines[position].Home;

    private static Sequence Move(Line line, Vector2 place, float alpha)
    {
        var sequence = Tweens.Sequence();
        sequence.Insert(0, line.Box.MoveTo(place, MoveSeconds));
        sequence.Insert(0, line.Group.FadeTo(alpha, MoveSeconds));
        return sequence;
    }

    private sealed class Line(Box box, Group group, Vector2 home)
    {
        public Box Box { get; } = box;
        public Group Group { get; } = group;

        /// <summary>Where its slot lies in the layout.</summary>
        public Vector2 Home { get; } = home;
        public TickTimer Timer { get; } = new();
        public Tween? Moving { get; set; }

        /// <summary>How many newer lines have come since.</summary>
        public int Position { get; set; }
        public bool IsLeaving { get; set; }

        public bool IsShown
        {
            get => Box.Owner.Active;
            set => Box.Owner.Active = value;
        }
    }
}
