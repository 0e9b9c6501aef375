/*
 * Draws the bases of a guild war, and the commanders of the player's guild in guild wars and
 * sieges, on a battle radar. The commander controllers listen for changes of command while
 * enabled, and check the present state on enabling; a check spawns or puts away markers, and
 * UpdateMarkers moves them. Markers come from SpawnMarker and are kept in a dictionary or field
 * here, not in the base's list of used ones, so the base does not put them away on disabling.
 */
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The bases of a guild war, and who holds them.</summary>
public sealed class ConquestBaseMarkerController : MarkerNormalController
{
    private readonly Dictionary<Area, UI_BattleRadarConquestBaseMarker> m_BaseAreaMarkers = [];

    /// <summary>
    /// Spawns the marker on the first request for an area and returns the same one afterwards; one
    /// that no longer exists is replaced under the same key. Null when the area is gone or the
    /// spawned marker is of another type.
    /// </summary>
    public UI_BattleRadarConquestBaseMarker? GetBaseMarker(Area? area)
    {
        if (!area.Exists())
            return null;
        if (m_BaseAreaMarkers.TryGetValue(area, out var marker) && marker.Exists())
            return marker;
        return SpawnMarker() is UI_BattleRadarConquestBaseMarker spawned ? m_BaseAreaMarkers[area] = spawned : null;
    }

    public void SetBaseMarker(UI_GuildWarGauge_BaseConquest.AreaData? areaData, GuildWarProcess.ConquestSide conquestSide)
    {
        if (areaData is null || GetBaseMarker(areaData.Area) is var marker && !marker.Exists())
            return;

        marker.SetAreaName(areaData.Alias);
        if (conquestSide == GuildWarProcess.ConquestSide.Enemy)
            marker.SetEnemyMarker();
        else if (conquestSide == GuildWarProcess.ConquestSide.Ally)
            marker.SetAllyMarker();
        else
            marker.SetNormalMarker();
    }

    public override void UpdateMarkers()
    {
        foreach (var (area, marker) in m_BaseAreaMarkers)
            SetMarkerTransform(marker, area.Owner.Position, useRotation: true);
        m_IsDirty = false;
    }
}

/// <summary>Marks the commanders of the player's guild, unless he is one himself.</summary>
public abstract class CommanderMarkerController : MarkerNormalController
{
    protected static long PlayerGuildNumber => UserDataStorage.GuildInfo.Value.Guild.guildNo;

    /// <summary>
    /// False for a character that has no object here as well as for the player, so neither gets a
    /// new marker from a check.
    /// </summary>
    protected static bool IsOtherPlayerHere(long characterNumber) =>
        CharacterManager.instance.GetCharacterObject(characterNumber) is var character && character.Exists()
            && character.CharacterType != CharacterTypes.Player;

    /// <summary>Puts the marker on a character; while he is absent it is hidden.</summary>
    protected void Follow(UI_Marker marker, long characterNumber)
    {
        var character = CharacterManager.instance.GetCharacterObject(characterNumber);
        if (character.Exists())
            SetMarkerTransform(marker, character.Owner.Position, useRotation: true);
        // Set on each call, so a marker hidden while its character was away comes back when he
        // returns.
        marker.Owner.Active = character.Exists();
    }
}

public sealed class GuildWarCommanderMarkerController : CommanderMarkerController
{
    private readonly Dictionary<long, UI_GuildWarRadarCommanderMarker> m_CommanderMarkers = new(2);

    private static GuildWarInformation GuildWar => UserDataStorage.GuildWarInfo.Value;

    /// <summary>
    /// A commander with no object here gets no new marker, but one who already has a marker keeps
    /// it, and Follow hides it until he returns. A null list counts as empty.
    /// </summary>
    public void CheckGuildWarCommanders(long guildNumber, IReadOnlyList<GuildWarCommander>? commanders)
    {
        if (guildNumber != PlayerGuildNumber)
            return;

        foreach (var (number, marker) in m_CommanderMarkers)
        {
            // Dictionary.Remove does not invalidate a running enumeration in current .NET; adding
            // an entry here would.
            if (GuildWar.GetGuildWarCommanderType(number, guildNumber) == GuildWarCommanderType.NONE && m_CommanderMarkers.Remove(number))
                DespawnMarker(marker);
        }

        foreach (var commander in commanders ?? [])
        {
            if (IsOtherPlayerHere(commander.charNo))
                MarkerOf(commander.charNo).SetCommanderType(commander.commanderType);
        }
        UpdateMarkers();
    }

    /// <summary>
    /// Leaves m_IsDirty as it is: commanders move, so once the flag is set they are placed again in
    /// each frame.
    /// </summary>
    public override void UpdateMarkers()
    {
        foreach (var (number, marker) in m_CommanderMarkers)
            Follow(marker, number);
    }

    /// <summary>
    /// A caller without a marker gets one here. The next check takes it away again if he holds no
    /// commander type.
    /// </summary>
    public void PlayRecallMarkerEffect(UI_GuildWarRecallPopup popup, GuildWarCommanderType commanderType)
    {
        if (!popup.Caller.Exists())
            return;

        var marker = MarkerOf(popup.Caller.CharacterData.CharacterNumber);
        marker.SetRecallPopup(popup, commanderType);
        marker.PlayRecallEffect();
    }

    public void StopRecallMarkerEffect(UI_GuildWarRecallPopup popup)
    {
        foreach (var marker in m_CommanderMarkers.Values)
        {
            // A marker that has since been tied to another popup plays on.
            if (marker.ConnectedRecallPopup == popup)
                marker.StopRecallEffect();
        }
    }

    protected override void WhenEnabled()
    {
        GuildWar.OnGuildWarCommanderChanged.Add(CheckGuildWarCommanders);
        // Changes made while disabled were not heard, so the present commanders are read now.
        CheckGuildWarCommanders(PlayerGuildNumber, GuildWar.GetGuildWarCommanders(PlayerGuildNumber));
    }

    protected override void WhenDisabled()
    {
        GuildWar.OnGuildWarCommanderChanged.Remove(CheckGuildWarCommanders);
        base.WhenDisabled();
    }

    /// <summary>
    /// The marker template must be a UI_GuildWarRadarCommanderMarker, or the cast throws.
    /// </summary>
    private UI_GuildWarRadarCommanderMarker MarkerOf(long characterNumber) =>
        m_CommanderMarkers.TryGetValue(characterNumber, out var marker)
            ? marker
            : m_CommanderMarkers[characterNumber] = (UI_GuildWarRadarCommanderMarker)SpawnMarker();
}

public sealed class SiegeCommanderMarkerController : CommanderMarkerController
{
    private UI_SiegeRadarCommanderMarker? m_CommanderMarker;

    public void CheckSiegeCommanders(long guildNumber, long commanderCharacterNumber)
    {
        if (guildNumber != PlayerGuildNumber)
            return;

        if (m_CommanderMarker.Exists())
            DespawnMarker(m_CommanderMarker);
        // The old marker is already in the pool. Were the field not cleared, GetOrSpawnMarker
        // would return it while it also waits there; cleared, it is dequeued, so a change from
        // commander 7 to 9 uses the same marker again.
        m_CommanderMarker = null;
        if (IsOtherPlayerHere(commanderCharacterNumber))
            Follow(GetOrSpawnMarker(), commanderCharacterNumber);
    }

    public override void UpdateMarkers()
    {
        if (m_CommanderMarker.Exists())
            Follow(m_CommanderMarker, SiegeManager.instance.MyGuildStatus.commanderCharNo);
    }

    /// <summary>
    /// Needs no character number: UpdateMarkers places the marker on whoever commands by then.
    /// </summary>
    public void PlayRecallMarkerEffect(UI_SiegeRecallPopup popup)
    {
        var marker = GetOrSpawnMarker();
        marker.SetRecallPopup(popup);
        marker.PlayRecallEffect();
    }

    public void StopRecallMarkerEffect(UI_SiegeRecallPopup popup)
    {
        if (m_CommanderMarker.Exists() && m_CommanderMarker.ConnectedRecallPopup == popup)
            m_CommanderMarker.StopRecallEffect();
    }

    protected override void WhenEnabled()
    {
        var siege = SiegeManager.instance;
        siege.OnCommanderChanged.Add(CheckSiegeCommanders);
        CheckSiegeCommanders(siege.MyGuildStatus.guildNo, siege.MyGuildStatus.commanderCharNo);
    }

    protected override void WhenDisabled()
    {
        SiegeManager.instance.OnCommanderChanged.Remove(CheckSiegeCommanders);
        base.WhenDisabled();
    }

    private UI_SiegeRadarCommanderMarker GetOrSpawnMarker() =>
        m_CommanderMarker.Exists() ? m_CommanderMarker : m_CommanderMarker = (UI_SiegeRadarCommanderMarker)SpawnMarker();
}
