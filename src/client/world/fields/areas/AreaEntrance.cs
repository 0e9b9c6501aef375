using System.Collections;
using Engine;

/// <summary>Areas overlap. This keeps those that each character stands in, and decides which one counts.</summary>
public sealed class AreaEntrance : IDisposable
{
    private const int AREA_PRIORITY_PER_AREA_STATE_TYPE = 1000;
    private const int ConquestPriority = 1500;
    private const int NoArea = -1;

    /// <summary>In the order of entry.</summary>
    private readonly Dictionary<CharacterObject, List<Area>> m_EnteringArea = [];
    private Routine? m_AreaEnterUICorouine;

    public void ListenForReconnect()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect += ResendCurrentAreaToServer;
    }

    public void Dispose()
    {
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.OnReconnect -= ResendCurrentAreaToServer;
    }

    public void OnEnterArea(Area area, CharacterObject character)
    {
        var areas = m_EnteringArea.AddIfNotContained(character);

        // Others report one area at a time. After a revival or a lost line the same ones are reported again.
        if (!character.IsPlayer())
            areas.Clear();
        if (!areas.Contains(area))
            areas.Add(area);
        UpdateCurrentArea(character, IsShowEnterAreaUI(area), forceUpdate: false);
    }

    public void OnExitArea(Area area, CharacterObject character)
    {
        if (m_EnteringArea.TryGetValue(character, out var areas) && areas.Remove(area))
            UpdateCurrentArea(character, IsShowEnterAreaUI(area), forceUpdate: false);
    }

    /// <param name="forceUpdate">Tells the character its area also when that is the same, or none.</param>
    public void UpdateCurrentArea(CharacterObject character, bool showEnterAreaUI, bool forceUpdate)
    {
        var areas = m_EnteringArea.GetValueOrDefault(character);
        var current = areas is { Count: > 0 } ? Choose(areas) : null;
        var id = current.Exists() ? current.AreaData.ID : NoArea;
        if (forceUpdate || (id >= 0 && id != character.AreaID))
        {
            character.OnAreaChanged(id);
            if (showEnterAreaUI && current.Exists() && character.IsPlayer())
            {
                m_AreaEnterUICorouine?.Stop();
                m_AreaEnterUICorouine = AreaManager.instance.StartRoutine(ShowBanner(current, character));
            }
        }
        if (character.IsPlayer())
            TellManagers(areas);
    }

    /// <summary>For who no longer takes part, as when he falls. Where he stands then is reported anew once he is back.</summary>
    public void ClearCharacterAreaData(CharacterObject character) => m_EnteringArea.GetValueOrDefault(character)?.Clear();

    public void Clear()
    {
        m_EnteringArea.Clear();
        m_AreaEnterUICorouine?.Stop();
        m_AreaEnterUICorouine = null;
    }

    public void ResendCurrentAreaToServer()
    {
        var player = CharacterManager.instance.Player;
        if (!SceneManager.instance.IsBattleServerUseScene() || !player.Exists() || player.ActorID == 0)
            return;

        player.ReportBorder(player.AreaID, E_REGION_ACTION.ENTER);
        ConflictManager.instance.ReregisterPlayerConflictAreaToServer();
    }

    /// <summary>The safest wins, and of equals the lowest id. Battle areas score below nothing: of those, the one entered first.</summary>
    private static Area Choose(List<Area> areas)
    {
        var (choice, best) = (areas[0], -1);
        foreach (var area in areas)
        {
            var priority = area.IsConquest && area.State != AreaStateTypes.Sanctuary ? ConquestPriority : (int)area.State * AREA_PRIORITY_PER_AREA_STATE_TYPE;
            if (priority - area.AreaData.ID is var score && score > best)
                (choice, best) = (area, score);
        }
        return choice;
    }

    private static bool IsShowEnterAreaUI(Area area) => !area.IsConquest && !SceneManager.instance.IsGuildWarScene() && !SceneManager.instance.IsSiegeWarScene();

    private static void TellManagers(List<Area>? areas)
    {
        switch (SceneManager.instance.GetSceneType())
        {
            case SceneData.SceneType.Field:
                ConflictManager.instance.UpdatePlayerArea(areas);
                break;
            case SceneData.SceneType.GuildWar:
                GuildWarManager.instance.UpdatePlayerArea(areas);
                break;
            case SceneData.SceneType.SiegeWar:
                SiegeManager.instance.UpdatePlayerAreas(areas);
                break;
            case SceneData.SceneType.SiegeSkirmish:
                SiegeSkirmishManager.instance.UpdatePlayerAreas(areas);
                break;
            case SceneData.SceneType.GuildHall:
                GuildHallManager.instance.UpdatePlayerAreas(areas);
                break;
        }
        ItemAreaManager.instance.UpdatePlayerAreas(areas);
    }

    private static IEnumerator ShowBanner(Area area, CharacterObject player)
    {
        yield return Wait.While(static () => !GameApp.instance.OpeningQueue.CanShow<UI_GameStart>());
        if (!area.Exists() || area.AreaData.AreaName == "" || SceneManager.instance.IsArenaScene() || SceneManager.instance.IsDimensionRaidScene())
            yield break;

        // Its place belongs to the gauges of a conflict that is fought.
        if (ConflictManager.instance.CurrentConflictStateType == E_CONFLICT_EVENT_STATE.IN_PROGRESS)
            yield break;

        UIManager.instance.GetOrNew<UI_GameStart>().Show(area, player);
    }
}
