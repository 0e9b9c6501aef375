/*
 * Answers which effect a row of the map's table wants for a given conflict type and state.
 * GetNeedEffectTemplateName joins two questions, one about the type and one about the state, and
 * gives null unless both say yes; ConflictObject takes null as the order to show nothing.
 */
using System.Numerics;
using Engine;
using static E_CONFLICT_EVENT_STATE;
using static E_FIELD_CONFLICT;

/// <summary>A place on a map that shows an effect while a conflict is in a certain state.</summary>
[Table(usePostfixName: true, SystemDefine.MAP_CONFLICT_FILENAME_POSTFIX, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class ConflictObjectData
{
    public enum ConflictObjectType
    {
        /// <summary>
        /// Wants no effect in any conflict or state.
        /// </summary>
        None = 0,
        AreaEffect = 1,
        BaseEffect = 2,
        BossPreEffect = 3,
        BossEffect = 4,
    }

    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }
    [CSVFieldInfo("Rotation")] public Vector3 Rotation { get; set; }
    [CSVFieldInfo("Scale")] public Vector3 Scale { get; set; } = Vector3.One;
    [CSVFieldInfo("Type")] public ConflictObjectType Type { get; set; }

    /// <summary>The area that it belongs to.</summary>
    [CSVFieldInfo("AreaID")] public int AreaID { get; set; }
    [CSVFieldInfo("EffectPrefabName")] public string EffectTemplateName { get; set; } = "";

    public SceneObject? ConflictObject { get; private set; }

    public void SetConflictObject(SceneObject place) => ConflictObject = place;

    /// <summary>
    /// The pattern binds tighter than &amp;&amp;, so IsFoughtFor is asked for all three base types,
    /// not for HOLY_WAR alone. Boss rows pass in every type, as state and winner decide for them.
    /// </summary>
    public bool NeedToEnableWithConflictType(E_FIELD_CONFLICT type) => Type switch
    {
        ConflictObjectType.BossPreEffect or ConflictObjectType.BossEffect => true,
        ConflictObjectType.BaseEffect => type is BASE_CONQUEST or BASE_CONQUEST2 or HOLY_WAR && ConflictManager.instance.IsFoughtFor(AreaID),
        ConflictObjectType.AreaEffect => type == AREA_CONQUEST,
        _ => false,
    };

    /// <summary>A boss comes for winners only.</summary>
    public bool NeedToEnableWithConflictState(E_CONFLICT_EVENT_STATE state) => state switch
    {
        IN_PROGRESS => Type is ConflictObjectType.AreaEffect or ConflictObjectType.BaseEffect,
        POST_PLAY_READY => Type == ConflictObjectType.BossPreEffect && HasWinner,
        POST_PLAY_TIME => Type == ConflictObjectType.BossEffect && HasWinner,
        _ => false,
    };

    public string? GetNeedEffectTemplateName(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state) =>
        NeedToEnableWithConflictType(type) && NeedToEnableWithConflictState(state) ? EffectTemplateName : null;

    /// <summary>
    /// Read at the moment of the question: a boss row asked before the winner is known gets null,
    /// and stays without effect until it is asked again.
    /// </summary>
    private static bool HasWinner => ConflictManager.instance.CurrentWinningRealm is E_REALM.TARSK or E_REALM.HOLLIN;
}
