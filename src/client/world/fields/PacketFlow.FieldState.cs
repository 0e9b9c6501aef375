using SceneType = SceneData.SceneType;

public static partial class PacketFlow
{
    /// <summary>Hands the state to whoever runs the mode of this scene.</summary>
    public static void Recv_SC_FieldInfo(SC_FieldInfo notice)
    {
        var scenes = SceneManager.instance;
        // After a lost line it is told again, and he fights on as he did.
        var isKnown = FieldManager.instance.CurrentFieldState == notice.state
            && scenes.CurrentBattleContentType.Value == scenes.GetBattleContentType(scenes.CurrentScene, notice.state);
        Action<FIELD_STATE, float>? receiver = scenes.GetSceneType() switch
        {
            SceneType.Town => FieldManager.instance.SetTownState,
            SceneType.Field => FieldManager.instance.SetFieldState,
            SceneType.Dungeon => static (state, _) => FieldManager.instance.SetDungeonState(state),
            SceneType.ArenaColosseum or SceneType.ArenaPvp => ColosseumManager.instance.SetArenaState,
            SceneType.DungeonPartyRaid or SceneType.EternalSanctum_Guild => FieldManager.instance.SetPartyRaidDungeonState,
            SceneType.BattleField => BattleFieldManager.instance.SetState,
            SceneType.GuildDungeon => FieldManager.instance.SetGuildDungeonState,
            SceneType.SiegeWar => SiegeManager.instance.SetFieldState,
            SceneType.SiegeSkirmish => SiegeSkirmishManager.instance.SetState,
            SceneType.GuildHall => GuildHallManager.instance.SetState,
            SceneType.DimensionRaid => DimensionRaidManager.instance.FieldStateChange,
            _ => null,
        };
        receiver?.Invoke(notice.state, notice.stateRemainSec);
        if (!isKnown)
            scenes.SetBattlePlayType(notice.state);

        // This notice ends a move to another channel: the way of fighting was kept until here.
        UserDataStorage.ChannelInfo.Value.ChannelMoveBattlePlayTypeInitialize();
        if (scenes.IsInOwnField)
            UserDataStorage.BattleInfo.FieldPlayType = null;
    }
}
