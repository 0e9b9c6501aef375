/// <summary>The skills of a preset: those in the four slots, and all that were learned.</summary>
public struct SkillPreset : ISerializer<SkillPreset>
{
    /// <summary>
    /// The slot list has no count of its own in the data, so both ends have to agree on this
    /// number.
    /// </summary>
    private const int SlotCount = 4;

    public bool isUseSkillPreset;
    public short usedSkillPoint;
    public SkillInfo[]? charSlotSkillArr;
    public short enhanceActiveSkillArrCount;
    public SkillInfo[]? enhanceActiveSkillArr;
    public short enhancePassiveSkillArrCount;
    public SkillInfo[]? enhancePassiveSkillArr;

    public void Serialize(Serializer se)
    {
        // Each count must be handled before its list: when reading, the count field has just been
        // filled in and tells how many skills follow.
        se.Serialize(ref isUseSkillPreset);
        se.Serialize(ref usedSkillPoint);
        SerializeSkills(se, ref charSlotSkillArr, SlotCount);
        se.Serialize(ref enhanceActiveSkillArrCount);
        SerializeSkills(se, ref enhanceActiveSkillArr, enhanceActiveSkillArrCount);
        se.Serialize(ref enhancePassiveSkillArrCount);
        SerializeSkills(se, ref enhancePassiveSkillArr, enhancePassiveSkillArrCount);
    }

    /// <summary>Whether <paramref name="other"/> brings nothing new: lists that it leaves out do not count.</summary>
    public override readonly bool Equals(object? other) =>
        other is SkillPreset preset
        && isUseSkillPreset == preset.isUseSkillPreset
        && usedSkillPoint == preset.usedSkillPoint
        && HasSame(charSlotSkillArr, preset.charSlotSkillArr)
        && enhanceActiveSkillArrCount == preset.enhanceActiveSkillArrCount
        && HasSame(enhanceActiveSkillArr, preset.enhanceActiveSkillArr)
        && enhancePassiveSkillArrCount == preset.enhancePassiveSkillArrCount
        && HasSame(enhancePassiveSkillArr, preset.enhancePassiveSkillArr);

    /// <summary>
    /// The lists are left out because Equals can accept a preset whose list is null, and equal
    /// presets must have equal hash codes. The counts may take part, since Equals compares them
    /// exactly.
    /// </summary>
    public override readonly int GetHashCode() =>
        HashCode.Combine(isUseSkillPreset, usedSkillPoint, enhanceActiveSkillArrCount, enhancePassiveSkillArrCount);

    /// <summary>A copy that can be changed without touching this one.</summary>
    public readonly SkillPreset Clone() => this with
    {
        charSlotSkillArr = Copy(charSlotSkillArr),
        enhanceActiveSkillArr = Copy(enhanceActiveSkillArr),
        enhancePassiveSkillArr = Copy(enhancePassiveSkillArr),
    };

    /// <summary>
    /// With a count of zero or less nothing is serialized and the array stays as it was, null
    /// included. Otherwise the count, not the array's length, decides how many skills are handled.
    /// </summary>
    private static void SerializeSkills(Serializer se, ref SkillInfo[]? skills, int count)
    {
        if (count > 0)
            se.SerializeRecords(ref skills!, count);
    }

    /// <summary>
    /// A shallow copy is enough, because SkillInfo is a struct of two ints and shares nothing.
    /// </summary>
    private static SkillInfo[]? Copy(SkillInfo[]? skills) => (SkillInfo[]?)skills?.Clone();

    /// <summary>
    /// The order of the arguments matters. A list against null is the same, null against a list is
    /// not, even an empty one. Two lists need equal length and equal skills in the same order.
    /// </summary>
    private static bool HasSame(SkillInfo[]? mine, SkillInfo[]? others) =>
        mine is null ? others is null : others is null || mine.AsSpan().SequenceEqual(others);
}
