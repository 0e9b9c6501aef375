using Level = SkillLevelDataBlock.Handle;

/// <summary>The skills of one kind that an actor has, each with its level and its cooldown, in lists that run parallel.</summary>
public sealed class SkillList
{
    /// <summary>An empty slot holds null.</summary>
    public List<Skill?> Skills { get; set; } = [];
    public List<Level> Levels { get; } = [];

    /// <summary>The seconds since each cooldown began. A skill is ready when they reach its length.</summary>
    public List<float> Elapsed { get; set; } = [];
    public List<float> Lengths { get; set; } = [];

    public int Count => Skills.Count;

    public Skill? SkillAt(int i) => (uint)i < Skills.Count ? Skills[i] : null;

    public Level LevelAt(int i) => (uint)i < Levels.Count ? Levels[i] : default;

    public bool Has(int skillIndex) => Skills.Exists(skill => skill?.Index == skillIndex);

    public void Add((Skill? Skill, Level Level) entry)
    {
        Skills.Add(entry.Skill);
        Levels.Add(entry.Level);
    }

    /// <summary>Leaves the timers.</summary>
    public void Clear()
    {
        Skills.Clear();
        Levels.Clear();
    }

    public void ResetTimers()
    {
        Elapsed.Clear();
        Lengths.Clear();
        while (Lengths.Count < Count)
            AddTimer(0);
    }

    /// <summary>Gives every skill that came after the timers were made one of its own, ready.</summary>
    public void GrowTimers(float shortening = 0)
    {
        while (Lengths.Count < Count)
            AddTimer(LengthAt(Lengths.Count, shortening));
    }

    /// <summary>An empty slot keeps its length, and what was ready stays so.</summary>
    public void LoadLengths(float shortening = 0)
    {
        GrowTimers(shortening);
        for (var i = 0; i < Count; i++)
        {
            if (Skills[i] is null)
                continue;

            var isReady = Lengths[i] > 0 && Elapsed[i] >= Lengths[i];
            Lengths[i] = LengthAt(i, shortening);
            if (isReady)
                Elapsed[i] = Lengths[i];
        }
    }

    public void MakeReady(float shortening = 0)
    {
        Elapsed.Clear();
        Lengths.Clear();
        GrowTimers(shortening);
    }

    /// <returns>False when there is no such timer.</returns>
    public bool Restart(int i)
    {
        if ((uint)i >= Elapsed.Count)
            return false;

        Elapsed[i] = 0;
        return true;
    }

    public void Advance(float seconds)
    {
        for (var i = 0; i < Lengths.Count; i++)
            Elapsed[i] = Advance(Elapsed[i], Lengths[i], seconds);
    }

    public static float Advance(float elapsed, float length, float seconds) =>
        length > 0 && elapsed < length ? Math.Clamp(elapsed + seconds, 0, length) : elapsed;

    private float LengthAt(int i, float shortening) =>
        Skills[i] is not null && LevelAt(i) is { IsNotNull: true } level ? level.CoolDown - shortening * level.CoolDown : 0;

    private void AddTimer(float length)
    {
        Elapsed.Add(length);
        Lengths.Add(length);
    }
}
