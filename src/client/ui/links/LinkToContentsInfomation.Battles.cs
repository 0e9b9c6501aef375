// The ways to arenas, raids, towers and wars.
public partial class LinkToContentsInfomation
{
    [ContentsLink(ContentsLinks.ARENA)] private static void Arena() => ColosseumManager.instance.ArenaPvpModeController.GotoArenaPvpMenu();

    /// <summary>
    /// One attribute can take several links; both of these lead to the same menu.
    /// </summary>
    [ContentsLink(ContentsLinks.COLOSSEUM, ContentsLinks.COLOSSEUMRANK)]
    private static void Colosseum() => ColosseumManager.instance.ArenaColosseumModeController.GotoArenaColosseumMenu();

    [ContentsLink(ContentsLinks.CONFLICTFIELD)] private void ConflictField() => Open<UIPage_ConflictList>(E_CONTENT_TYPE.FIELD_CONFLICT);

    [ContentsLink(ContentsLinks.TOWERDUNGEONSOLO)] private void TowerDungeonSolo() => Tower(useGuildFloor: false);

    [ContentsLink(ContentsLinks.TOWERDUNGEONPARTY)] private void TowerDungeonParty() => Tower(useGuildFloor: true);

    [ContentsLink(ContentsLinks.INFILTRATION)]
    private void Infiltration()
    {
        // The lock is asked first, so a locked player never gets to the matching test.
        if (!IsContentLocked(E_CONTENT_TYPE.INFILTRATION) && !IsMatching())
            Pages.Open<UIPage_Infiltration>();
    }

    [ContentsLink(ContentsLinks.HOLYDUNGEON)]
    private void HolyWar()
    {
        // The link says dungeon, but the lock that counts is the one for HOLY_WAR.
        if (!IsContentLocked(E_CONTENT_TYPE.HOLY_WAR))
            Pages.Open<UIPage_InGameHolyWarStage>(true, UIPageBase.UIPageType.UIPage_HolyWar);
    }

    [ContentsLink(ContentsLinks.GENOCIDEDUNGEON)]
    private void GenocideDungeon()
    {
        if (!IsContentLocked(E_CONTENT_TYPE.GENOCIDE_DUNGEON))
            Pages.Open<UIPage_InGameGenocideDungeonStage>(true, UIPageBase.UIPageType.UIPage_GenocideDungeon);
    }

    [ContentsLink(ContentsLinks.BATTLEFIELD)]
    private void BattleField()
    {
        if (!IsContentLocked(E_CONTENT_TYPE.BATTLE_FIELD))
            Pages.Open<UIPage_InGameBattleFieldStage>(true, UIPageBase.UIPageType.UIPage_BattleField);
    }

    [ContentsLink(ContentsLinks.GUILDDUNGEON)]
    private void GuildDungeon()
    {
        if (IsContentLocked(E_CONTENT_TYPE.GUILD_DUNGEON))
            return;
        // Comes after the lock, so only players with the content unlocked are told that they need
        // a guild. The page stays closed for them.
        if (!UserDataStorage.GuildInfo.Value.IsJoinedGuild())
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_MENUARENA_REQUIRE_GUILD);
            return;
        }

        // Set before the page opens, as the call itself does not say that the dungeon is wanted.
        UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = true;
        Pages.Open<UIPage_Guild>();
    }

    [ContentsLink(ContentsLinks.SIEGE)] private void SiegeWar_Info() => CastleWar(E_CONTENT_TYPE.SIEGE_WAR, UI_CastleWar.TabType.Info);

    /// <summary>
    /// Has a lock of its own, so the support tab can be refused while the info tab opens, or the
    /// other way round.
    /// </summary>
    [ContentsLink(ContentsLinks.SIEGE_SKIRMISH)] private void SiegeWar_Support() => CastleWar(E_CONTENT_TYPE.SIEGE_SKIRMISH, UI_CastleWar.TabType.Support);

    [ContentsLink(ContentsLinks.DIMENSION_RAID)]
    private void DimensionRaid()
    {
        if (IsContentLocked(E_CONTENT_TYPE.DIMENSIONRAID))
            return;

        // The context has to hold the mode before the page opens; Open passes none.
        DimensionRaidManager.instance.Context.EnterMode = DimensionRaidManager.DimensionRaidContext.Modes.UI;
        Pages.Open<UIPage_DimensionRaid>();
    }

    /// <summary>Both floors open with that for one player.</summary>
    private void Tower(bool useGuildFloor)
    {
        if (IsContentLocked(E_CONTENT_TYPE.TOWER_SINGLE))
            return;

        // Set only past the lock, so a refused link leaves the earlier choice as it was. The solo
        // link gives false and the party link true.
        UseGuildFloor = useGuildFloor;
        Pages.Open<UIPage_EternalSanctum>();
    }

    private void CastleWar(E_CONTENT_TYPE content, UI_CastleWar.TabType tab)
    {
        if (IsContentLocked(content))
            return;

        // The tab is static and outlives the page, so each way in must set it before opening;
        // otherwise the page would find the tab of the link used before.
        UIPage_CastleWar.TabType = tab;
        Pages.Open<UIPage_CastleWar>();
    }
}
