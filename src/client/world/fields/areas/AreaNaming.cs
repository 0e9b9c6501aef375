/*
 * Looks up the name, colour and state text of an area for a viewer of a given realm. Colour comes
 * from a table of state and enmity, text from a switch over owner and state, and both rely on
 * IsEnemyArea. The banner asks for all three, so a change to a state's colour usually needs a look
 * at its text as well.
 */
using Engine;

/// <summary>What an area is called, and in which colour and words its state is shown to a viewer.</summary>
public sealed class AreaNaming : Component
{
    public readonly record struct Pair(AreaStateTypes AreaState, bool IsEnemyArea, Color Color);

    private static readonly Color Safe = new(0.56f, 0.86f, 0.6f), Wary = new(0.98f, 0.85f, 0.52f), Contested = new(1, 0.66f, 0.36f), Hostile = new(1, 0.42f, 0.36f);

    /// <summary>
    /// Safety has the same colour for friend and enemy; the other three states turn to Hostile in
    /// enemy land. A pair that is not listed comes out white.
    /// </summary>
    private readonly Pair[] m_colorPairs =
    [
        new(AreaStateTypes.Battle, false, Contested), new(AreaStateTypes.Battle, true, Hostile),
        new(AreaStateTypes.Caution, false, Wary), new(AreaStateTypes.Caution, true, Hostile),
        new(AreaStateTypes.Sanctuary, false, Safe), new(AreaStateTypes.Sanctuary, true, Hostile),
        new(AreaStateTypes.Safety, false, Safe), new(AreaStateTypes.Safety, true, Safe),
    ];

    public string GetName(Area? area) => area.Exists() ? area.AreaData.AreaName : "";

    public Color GetColor(AreaStateTypes areaState, bool isEnemyArea)
    {
        foreach (var pair in m_colorPairs)
        {
            if (pair.AreaState == areaState && pair.IsEnemyArea == isEnemyArea)
                return pair.Color;
        }
        return Color.White;
    }

    public Color GetColor(Area? area, LivingObject viewer) => GetColor(Area.GetAreaState(area), IsEnemyArea(area, viewer.Realm));

    /// <summary>
    /// An area owned by SAFETY takes the friendly Sanctuary colour whatever its state; otherwise it
    /// would count as enemy land for viewers of other realms.
    /// </summary>
    public Color GetColor(Area? area, E_REALM realm) => Area.GetRealm(area) == E_REALM.SAFETY
        ? GetColor(AreaStateTypes.Sanctuary, isEnemyArea: false)
        : GetColor(Area.GetAreaState(area), IsEnemyArea(area, realm));

    public string GetStateString(Area? area, E_REALM realm)
    {
        // The first fitting arm wins, so an area owned by SAFETY reads as safe even in the Battle
        // state. A state without an arm gives an empty text.
        TextEnum? text = (Area.GetRealm(area), Area.GetAreaState(area)) switch
        {
            (E_REALM.SAFETY, _) or (_, AreaStateTypes.Safety) => TextEnum.GUILD_HIDEOUT_Area_Safety,
            (var owner, AreaStateTypes.Sanctuary) => owner == realm ? TextEnum.MESSAGE_AreaNaming_01 : TextEnum.MESSAGE_AreaNaming_04,
            (_, AreaStateTypes.Caution) => IsEnemyArea(area, realm) ? TextEnum.MESSAGE_AreaNaming_04 : TextEnum.MESSAGE_AreaNaming_02,
            (_, AreaStateTypes.Battle) => TextEnum.MESSAGE_AreaNaming_03,
            _ => null,
        };
        return text is { } known ? TextDataTable.instance.GetText(known) : "";
    }

    /// <summary>
    /// For a TARSK viewer, HOLLIN land is enemy land, while TARSK and NEUTRAL land is not.
    /// </summary>
    private static bool IsEnemyArea(Area? area, E_REALM realm) => Area.GetRealm(area) is var owner && owner != realm && owner != E_REALM.NEUTRAL;
}
