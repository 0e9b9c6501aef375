/*
 * Ends a dungeon run and shows its outcome. SC_IndunResult drops a repeated result, lets Show pick
 * the ending for the mode, then updates inventory and counters and offers the received items for
 * equipping. Normal dungeons, guild dungeons and raids share StopRun, while the single tower
 * completes its state itself. Guild towers are translated into raid results and end through
 * EndRaid.
 */
using Engine;
using static E_INDUN_ENTRY_MODE;

// The runs of all modes end in one message.
public static partial class PacketFlow_Indun
{
    public static void SC_IndunResult(SC_IndunResult result)
    {
        PacketLock<CS_IndunJoin>.Unlock();
        // The first result sets DungeonCompleteState, so a second one for these modes stops here
        // and is neither shown nor booked again. For example, a repeated TOWER_SINGLE result
        // returns, while a repeated PARTY_RAID_PLAY result goes on.
        if (result.entryMode is SINGLE_PLAY or PARTY_PLAY or HOLY_DUNGEON or TOWER_SINGLE && Manager.DungeonState == DungeonProgressState.DungeonCompleteState)
            return;

        Show(result);
        // Guild dungeons pass false here; for the other modes the result screen counts as having
        // told the reward.
        PacketFlow.UpdateRewardInvenResult(result.resultReward, isToldByResult: result.entryMode is not (GUILD_DUNGEON_SINGLE or GUILD_DUNGEON_PARTY));
        Information.OnRecv_SC_IndunResult(result);
        // Comes after Information has taken the result, so listeners read the new counters.
        Announce();
        // OfType drops stacks for which Create gives null. The query is lazy and runs when the
        // list is built below.
        var items = result.resultReward.rewardInvenItemArr.Select(static stack => InvenItemClient.Create(stack.invenItem)).OfType<InvenItemClient>();
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Dungeon, [.. items]);
    }

    private static void Show(SC_IndunResult result)
    {
        switch (result.entryMode)
        {
            case GENOCIDE_DUNGEON: EndGenocideDungeon(result); break;
            case INSTANT_CLEAR: EndInstantClear(result); break;
            case TOWER_SINGLE: EndTower(result); break;
            case GUILD_DUNGEON_SINGLE or GUILD_DUNGEON_PARTY: EndGuildDungeon(result); break;
            case TOWER_GUILD_SINGLE or TOWER_GUILD_PARTY: EndGuildTower(result); break;
            case PARTY_RAID_PLAY: EndRaid(result); break;
            // Takes SINGLE_PLAY, PARTY_PLAY, HOLY_DUNGEON and any mode not named above.
            default: EndDungeon(result); break;
        }
    }

    /// <summary>The direction opens the result screen when it has played.</summary>
    private static void EndDungeon(SC_IndunResult result)
    {
        // In a group the run can end while this popup is still open, so it is hidden and closed
        // before the result screen is made.
        if (result.entryMode is PARTY_PLAY or HOLY_DUNGEON && PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var revival))
        {
            revival.SetActiveObject(false);
            revival.Close();
        }

        // Made disabled and filled now, so it is ready when the direction ends.
        UIManager.instance.New<UI_GameResult_Dungeon>(enable: false).UpdateView(result);
        StopRun(result);
        MovieSceneManager.instance.PlayDungeonComplete(true);
    }

    private static void EndInstantClear(SC_IndunResult result)
    {
        var popup = UIManager.instance.New<UI_DungeonResultPopup>();
        // Tickets and result are filled in before Open, so the popup does not appear empty.
        popup.UpdateTickets();
        popup.UpdateView(result);
        popup.Open();
    }

    private static void EndGenocideDungeon(SC_IndunResult result)
    {
        // Set before the screen is made, so the run counts as finished even when no screen comes
        // up.
        Manager.GenocideDungeonFinished = true;
        MovieSceneManager.instance.PlayDungeonComplete(true);
        // The var pattern always matches and just names the screen; the real test is Exists.
        if (UIManager.instance.New<UI_GenocideDungeonReward>() is var screen && !screen.Exists())
            return;
        screen.SetResultStats(result.elapsedSec);
        screen.SetRewards(result.resultReward);
    }

    private static void EndTower(SC_IndunResult result)
    {
        var (tower, isCleared) = (UserDataStorage.EternalSanctumInfo.Value, result.towerResult == TowerResult.CLEARED);
        UI_Timer_DailyDungeon.Hide();
        tower.Clear_Dungeon();
        // Selects the floor that was played, from the result's entry node, after the run's data
        // has been cleared.
        tower.SelectFloorOf(result.entryNode.dungeonIndex);
        Manager.DungeonState = DungeonProgressState.DungeonCompleteState;
        if (!isCleared)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EndFailSanctuary);
        if (UIManager.instance.GetOrNew<UI_GameResult_EternalSanctum>(enable: false) is var screen && screen.Exists())
            screen.Init(result);
        // Locked for both outcomes, before the scene manager takes over.
        InputManager.instance.Lock();
        // A failed floor ends here, so UpdateDungonClear is reached by a cleared one alone.
        if (!isCleared)
        {
            SceneManager.instance.OnSpecialDungeonFail(1);
            return;
        }

        SceneManager.instance.OnStageComplete(null);
        tower.EternalSanctumData?.UpdateDungonClear(result);
    }

    private static void EndGuildDungeon(SC_IndunResult result)
    {
        StopRun(result);
        var dungeon = FieldManager.instance.GuildDungeonController;
        var outcome = dungeon.ResultInfo;
        (outcome.RaidResult, outcome.PlaySeconds, outcome.Rating, outcome.Reward) = ((PartyRaidResult)result.guildDungeonResult, (int)result.elapsedSec, result.rating, RewardsOf(result));
        // Called after the outcome is filled in, so whatever reacts to the score finds result,
        // time, rating and reward in place.
        dungeon.UpdateScore(result.guildDungeonPlayerData);
    }

    private static void EndGuildTower(SC_IndunResult result)
    {
        // Cast by number, so TowerResult and PartyRaidResult must keep the same values; EndRaid
        // compares the outcome with CLEARED.
        result.partyRaidResult = (PartyRaidResult)result.towerResult;
        // Carries over the character number and the score; other fields of the raid player keep
        // their defaults.
        result.partyRaidPlayerData = [.. result.towerPlayerData.Select(static player => new PartyRaidPlayerData { charNo = player.charNo, score = player.score })];
        EndRaid(result);
    }

    private static void EndRaid(SC_IndunResult result)
    {
        StopRun(result);
        // Every outcome but CLEARED counts as a failure here, and so do guild towers that come
        // through EndGuildTower.
        if (result.partyRaidResult != PartyRaidResult.CLEARED)
            OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EndFailRaid);
        var raid = FieldManager.instance.PartyRaidController;
        var outcome = raid.ResultInfo;
        (outcome.RaidResult, outcome.PlaySeconds, outcome.Rating, outcome.Reward) = (result.partyRaidResult, (int)result.elapsedSec, result.rating, RewardsOf(result));
        // Score and member list both come from the same player data, after the outcome is set.
        raid.UpdatePartyScore(result.partyRaidPlayerData);
        raid.UpdatePartyRaidMemberList(result.partyRaidPlayerData);
    }

    private static void StopRun(SC_IndunResult result)
    {
        // The buttons may be absent; the state still becomes complete.
        if (PacketFlow.TryGetScreen<UI_PlayButtonSystem>(out var buttons))
            buttons.SetDungeonResultTime(result.elapsedSec);
        Manager.DungeonState = DungeonProgressState.DungeonCompleteState;
    }

    /// <summary>
    /// Without a current character the table index is 0.
    /// </summary>
    internal static RewardResultData RewardsOf(SC_IndunResult result) => new(result.resultReward, DungeonAccess.Character?.CharacterTableIndex ?? 0);
}
