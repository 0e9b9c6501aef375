/*
 * Holds the table rows behind wing flights: the control points of air routes with their timing,
 * and the effects and sounds for a class and its wings. A route row keeps its timing in one array,
 * which named properties read slot by slot. An effect row picks one of six columns by the kind of
 * ground, through the shared helper On. AirEffectDataTable indexes the effect rows by class and
 * wings; LoadPool has to run before Get can find anything.
 */
using System.Numerics;
using Engine;
using Ground = FieldMaterial.MaterialTypes;

/// <summary>A control point of an air route. The first point, and the two that are marked, each begin a stage of the flight.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_AIRROUTE_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class MapAirRouteData
{
    /// <summary>
    /// The jump needs no mark, since it begins at the first row. AirRouteManager takes the first
    /// row of each marked kind and builds no route if one of them is missing.
    /// </summary>
    public enum NodeTypes
    {
        None = 0,
        LoopStart = 1,
        LandingStart = 2,
    }

    /// <summary>The rows of one group make one route.</summary>
    [CSVFieldInfo("GroupNumber")] public int GroupNumber { get; set; }

    /// <summary>The volume that the route starts from; that of its first row counts.</summary>
    [CSVFieldInfo("GroupRefVolume")] public int GroupRefVolume { get; set; }
    /// <summary>
    /// Sorts the points within their group; saving numbers them anew from 0.
    /// </summary>
    [CSVFieldInfo("Order")] public int Order { get; set; }
    /// <summary>
    /// The flight curve is fitted to these points, and a marked stage begins at the curve point
    /// nearest to its row.
    /// </summary>
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }
    [CSVFieldInfo("NodeType")] public NodeTypes NodeType { get; set; }
    [CSVFieldInfo("EaseType")] public Ease EaseType { get; set; }
    /// <summary>
    /// Slot 0 is the duration of a stage, slots 1 to 5 time the flourish. Saving makes room for at
    /// least one slot in the first row and in LandingStart and for six in a later LoopStart; other
    /// rows need none.
    /// </summary>
    [CSVFieldInfo("Values")] public float[] Values { get; set; } = [];

    public float Duration => Value(0);

    // The flourish of the flying stage: from when to when it may come, how often and with what chance that is tried, and the pause after one.
    public float SFStartTime => Value(1);
    public float SFEndTime => Value(2);
    public float SFInterval => Value(3);
    public float SFRandomRatio => Value(4);
    public float SFMargin => Value(5);

    /// <summary>
    /// A short array is allowed: with the single value 4, Duration is 4 and SFStartTime is 0.
    /// </summary>
    private float Value(int index) => index < Values.Length ? Values[index] : 0;
}

/// <summary>The effects and sounds of a flight of one class with one pair of wings. Numbered columns are by the kind of ground.</summary>
[Table("TBL_AIR_EFFECT")]
public sealed class AirEffectData
{
    /// <summary>
    /// Forms the key of the row together with CharacterIndex.
    /// </summary>
    [CSVFieldInfo("WingItemIndex")] public int WingItemIndex { get; set; }
    [CSVFieldInfo("CharacterIndex")] public int CharacterIndex { get; set; }
    /// <summary>
    /// Column numbers are one above the ground's enum value: value 0 reads column 1, value 5 reads
    /// column 6.
    /// </summary>
    [CSVFieldInfo("EffectJumpingStart1")] public int EffectJumpingStart1 { get; set; }
    [CSVFieldInfo("EffectJumpingStart2")] public int EffectJumpingStart2 { get; set; }
    [CSVFieldInfo("EffectJumpingStart3")] public int EffectJumpingStart3 { get; set; }
    [CSVFieldInfo("EffectJumpingStart4")] public int EffectJumpingStart4 { get; set; }
    [CSVFieldInfo("EffectJumpingStart5")] public int EffectJumpingStart5 { get; set; }
    [CSVFieldInfo("EffectJumpingStart6")] public int EffectJumpingStart6 { get; set; }
    [CSVFieldInfo("EffectJumpingEnd")] public int EffectJumpingEnd { get; set; }
    [CSVFieldInfo("EffectFlyingStart")] public int EffectFlyingStart { get; set; }
    [CSVFieldInfo("EffectFlyingEnd")] public int EffectFlyingEnd { get; set; }
    [CSVFieldInfo("EffectSecondFlyingStart")] public int EffectSecondFlyingStart { get; set; }
    [CSVFieldInfo("EffectSecondFlyingEnd")] public int EffectSecondFlyingEnd { get; set; }
    [CSVFieldInfo("EffectLandingStart")] public int EffectLandingStart { get; set; }
    [CSVFieldInfo("EffectLandingEnd1")] public int EffectLandingEnd1 { get; set; }
    [CSVFieldInfo("EffectLandingEnd2")] public int EffectLandingEnd2 { get; set; }
    [CSVFieldInfo("EffectLandingEnd3")] public int EffectLandingEnd3 { get; set; }
    [CSVFieldInfo("EffectLandingEnd4")] public int EffectLandingEnd4 { get; set; }
    [CSVFieldInfo("EffectLandingEnd5")] public int EffectLandingEnd5 { get; set; }
    [CSVFieldInfo("EffectLandingEnd6")] public int EffectLandingEnd6 { get; set; }
    [CSVFieldInfo("SoundJumpingStart1")] public AudioKey SoundJumpingStart1 { get; set; }
    [CSVFieldInfo("SoundJumpingStart2")] public AudioKey SoundJumpingStart2 { get; set; }
    [CSVFieldInfo("SoundJumpingStart3")] public AudioKey SoundJumpingStart3 { get; set; }
    [CSVFieldInfo("SoundJumpingStart4")] public AudioKey SoundJumpingStart4 { get; set; }
    [CSVFieldInfo("SoundJumpingStart5")] public AudioKey SoundJumpingStart5 { get; set; }
    [CSVFieldInfo("SoundJumpingStart6")] public AudioKey SoundJumpingStart6 { get; set; }
    [CSVFieldInfo("SoundLandingEnd1")] public AudioKey SoundLandingEnd1 { get; set; }
    [CSVFieldInfo("SoundLandingEnd2")] public AudioKey SoundLandingEnd2 { get; set; }
    [CSVFieldInfo("SoundLandingEnd3")] public AudioKey SoundLandingEnd3 { get; set; }
    [CSVFieldInfo("SoundLandingEnd4")] public AudioKey SoundLandingEnd4 { get; set; }
    [CSVFieldInfo("SoundLandingEnd5")] public AudioKey SoundLandingEnd5 { get; set; }
    [CSVFieldInfo("SoundLandingEnd6")] public AudioKey SoundLandingEnd6 { get; set; }

    /// <summary>
    /// Gives -1 for a ground outside the six columns; a 0 in the row is returned as 0.
    /// </summary>
    public int GetEffectIndex_JumpingStart(Ground fieldMaterialType) =>
        On(fieldMaterialType, EffectJumpingStart1, EffectJumpingStart2, EffectJumpingStart3, EffectJumpingStart4, EffectJumpingStart5, EffectJumpingStart6) ?? -1;

    public int GetEffectIndex_LandingEnd(Ground fieldMaterialType) =>
        On(fieldMaterialType, EffectLandingEnd1, EffectLandingEnd2, EffectLandingEnd3, EffectLandingEnd4, EffectLandingEnd5, EffectLandingEnd6) ?? -1;

    /// <summary>
    /// Null means that the ground has no column; a key from the row comes back as it stands.
    /// </summary>
    public AudioKey? GetAudioKey_JumpingStart(Ground fieldMaterialType) =>
        On(fieldMaterialType, SoundJumpingStart1, SoundJumpingStart2, SoundJumpingStart3, SoundJumpingStart4, SoundJumpingStart5, SoundJumpingStart6);

    public AudioKey? GetAudioKey_LandingEnd(Ground fieldMaterialType) =>
        On(fieldMaterialType, SoundLandingEnd1, SoundLandingEnd2, SoundLandingEnd3, SoundLandingEnd4, SoundLandingEnd5, SoundLandingEnd6);

    /// <summary>
    /// The cast to uint checks both ends at once: -1 becomes a huge number and fails like 6 does
    /// with six columns. The struct constraint makes T? a real nullable, so a missing column
    /// differs from a column that holds 0.
    /// </summary>
    private static T? On<T>(Ground ground, params ReadOnlySpan<T> columns) where T : struct => (uint)ground < columns.Length ? columns[(int)ground] : null;
}

public sealed class AirEffectDataTable : Singleton<AirEffectDataTable>, ITable
{
    /// <summary>
    /// Get tries each class of the line-up with the same wings and keeps the last row found: for
    /// the line-up 1, 11, 111 with rows for 1 and 11, it is that of 11. Other wings are not tried,
    /// so the result may be null.
    /// </summary>
    private readonly Dictionary<(int Character, int Wing), AirEffectData> m_AirEffectDataDic = [];

    public void LoadPool()
    {
        // Rows of an earlier load must not outlive a new one.
        m_AirEffectDataDic.Clear();
        // Assigning by key lets the later of two rows with the same class and wings win, where Add
        // would throw.
        foreach (var row in TableHelper.ReadBinary<AirEffectData>())
            m_AirEffectDataDic[(row.CharacterIndex, row.WingItemIndex)] = row;
    }

    /// <summary>A class without a row of its own has that of the class it came from.</summary>
    public AirEffectData? Get(int characterIndex, int wingItemIndex) => CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex)
        .Select(index => m_AirEffectDataDic.GetValueOrDefault((index, wingItemIndex)))
        .LastOrDefault(static row => row is not null);
}
