/// <summary>The week days on which something is open; Sunday is day 0.</summary>
public struct DayOfWeeksValue : IEquatable<DayOfWeeksValue>
{
    private const int DayCount = 7;

    public DayOfWeeksValue(DayOfWeek dayOfWeek) => Value = Bit((int)dayOfWeek);

    public DayOfWeeksValue(int dayOfWeek) => Value = Bit(dayOfWeek);

    /// <summary>
    /// Null and an empty array both give the empty set; a day listed twice counts once, because the
    /// bits are joined by OR.
    /// </summary>
    public DayOfWeeksValue(DayOfWeek[]? dayOfWeeks)
    {
        foreach (var day in dayOfWeeks ?? [])
            Value |= Bit((int)day);
    }

    public DayOfWeeksValue(int[]? dayOfWeeks)
    {
        foreach (var day in dayOfWeeks ?? [])
            Value |= Bit(day);
    }

    /// <summary>Reads "0100010": one digit a day, Sunday first.</summary>
    public DayOfWeeksValue(string text)
    {
        // Days behind the end of a short text stay closed, and characters after the seventh are
        // ignored. "0100010" sets bits 1 and 5, Monday and Friday, so Value is 2 + 32 = 34.
        for (var day = 0; day < DayCount && day < text.Length; day++)
        {
            // Any character but '1' leaves the day closed.
            if (text[day] == '1')
                Value |= Bit(day);
        }
    }

    /// <summary>
    /// Takes the one byte that Write puts out, so the two must change together.
    /// </summary>
    public DayOfWeeksValue(TableReader reader) => Value = reader.ReadByte();

    /// <summary>Bit d stands for day d.</summary>
    public int Value { get; set; }

    /// <summary>
    /// Seven days need seven bits, so the cast to a byte loses none of them.
    /// </summary>
    public readonly void Write(BinaryWriter writer) => writer.Write((byte)Value);

    /// <summary>
    /// The Add methods return a new set and leave this one as it was; adding a day that is already
    /// in changes nothing.
    /// </summary>
    public readonly DayOfWeeksValue AddDayOfWeek(DayOfWeek dayOfWeek) => this + new DayOfWeeksValue(dayOfWeek);
    public readonly DayOfWeeksValue AddDayOfWeek(int dayOfWeek) => this + new DayOfWeeksValue(dayOfWeek);
    public readonly DayOfWeeksValue AddDayOfWeek(DayOfWeeksValue dayOfWeeks) => this + dayOfWeeks;
    public readonly DayOfWeeksValue AddDayOfWeeks(DayOfWeek[] dayOfWeeks) => this + new DayOfWeeksValue(dayOfWeeks);
    public readonly DayOfWeeksValue AddDayOfWeeks(int[] dayOfWeeks) => this + new DayOfWeeksValue(dayOfWeeks);

    /// <summary>Switches the day: one that was not in the set is put in.</summary>
    public readonly DayOfWeeksValue RemoveDayOfWeek(DayOfWeek dayOfWeek) => this - new DayOfWeeksValue(dayOfWeek);
    public readonly DayOfWeeksValue RemoveDayOfWeek(int dayOfWeek) => this - new DayOfWeeksValue(dayOfWeek);
    /// <summary>
    /// Switches each day of the given set on its own, so one call can both take days out and put
    /// others in.
    /// </summary>
    public readonly DayOfWeeksValue RemoveDayOfWeek(DayOfWeeksValue dayOfWeeks) => this - dayOfWeeks;
    public readonly DayOfWeeksValue RemoveDayOfWeeks(DayOfWeek[] dayOfWeeks) => this - new DayOfWeeksValue(dayOfWeeks);
    public readonly DayOfWeeksValue RemoveDayOfWeeks(int[] dayOfWeeks) => this - new DayOfWeeksValue(dayOfWeeks);

    public readonly bool ContainsDayOfWeek(DayOfWeek dayOfWeek) => ContainsDayOfWeek((int)dayOfWeek);
    public readonly bool ContainsDayOfWeek(int dayOfWeek) => (Value & Bit(dayOfWeek)) != 0;

    /// <summary>True when any day is in both sets.</summary>
    public readonly bool ContainsDayOfWeek(DayOfWeeksValue dayOfWeeks) => (Value & dayOfWeeks.Value) != 0;
    /// <summary>
    /// One shared day is enough, not all of them: a set of Monday and Wednesday answers true for
    /// Wednesday and Friday.
    /// </summary>
    public readonly bool ContainsDayOfWeeks(DayOfWeek[] dayOfWeeks) => ContainsDayOfWeek(new DayOfWeeksValue(dayOfWeeks));
    public readonly bool ContainsDayOfWeeks(int[] dayOfWeeks) => ContainsDayOfWeek(new DayOfWeeksValue(dayOfWeeks));

    public readonly DayOfWeek? NextContainingDayOfWeek(int dayOfWeek) => NextContainingDayOfWeek((DayOfWeek)dayOfWeek);

    /// <summary>The first open day after the given one, at most a week later.</summary>
    public readonly DayOfWeek? NextContainingDayOfWeek(DayOfWeek dayOfWeek)
    {
        // Without this, the search below would come back to its start and report a day that is not
        // open.
        if (Value == 0)
            return null;

        var day = dayOfWeek;
        // Steps before it tests, so the given day is looked at last and is the result when it
        // alone is open. The remainder leads from Saturday, 6, to Sunday, 0: with Monday and
        // Friday open, a search from Friday passes 6 and 0 and stops at 1.
        do
            day = (DayOfWeek)(((int)day + 1) % DayCount);
        while (day != dayOfWeek && !ContainsDayOfWeek(day));
        return day;
    }

    /// <summary>
    /// Writes the form that the text constructor reads, so a set of the seven days survives the way
    /// there and back.
    /// </summary>
    public override readonly string ToString() =>
        string.Create(DayCount, this, static (text, set) =>
        {
            for (var day = 0; day < text.Length; day++)
                text[day] = set.ContainsDayOfWeek(day) ? '1' : '0';
        });

    /// <summary>Monday, Wednesday and Friday read "1/3/5".</summary>
    public readonly string ToSlashDividedString()
    {
        // A lambda in a struct cannot capture this, so it works on a copy.
        var set = this;
        return string.Join('/', Enumerable.Range(0, DayCount).Where(day => set.ContainsDayOfWeek(day)));
    }

    public static DayOfWeeksValue operator +(DayOfWeeksValue a, DayOfWeeksValue b) => new() { Value = a.Value | b.Value };
    /// <summary>
    /// Exclusive or, so subtracting the same set twice restores the first: 34 − 32 is 2, and 2 − 32
    /// is 34 again.
    /// </summary>
    public static DayOfWeeksValue operator -(DayOfWeeksValue a, DayOfWeeksValue b) => new() { Value = a.Value ^ b.Value };
    public static bool operator ==(DayOfWeeksValue a, DayOfWeeksValue b) => a.Value == b.Value;
    public static bool operator !=(DayOfWeeksValue a, DayOfWeeksValue b) => a.Value != b.Value;

    public readonly bool Equals(DayOfWeeksValue other) => this == other;
    public override readonly bool Equals(object? obj) => obj is DayOfWeeksValue other && this == other;
    /// <summary>
    /// Follows Value, which can be set; changing it while the set is a dictionary key would make
    /// the entry unfindable.
    /// </summary>
    public override readonly int GetHashCode() => Value;

    /// <summary>
    /// A day of 7 or more has no bit, so adding it does nothing and asking for it gives false.
    /// Friday, day 5, is 32.
    /// </summary>
    private static int Bit(int day) => day < DayCount ? 1 << day : 0;
}
