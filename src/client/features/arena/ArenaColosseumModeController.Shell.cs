public sealed partial class ArenaColosseumModeController : ArenaModeController
{
    public override E_ARENA_TYPE ArenaType => E_ARENA_TYPE.COLOSSEUM;
    public override string ArenaTypeString => "";
    public override PartyMatchingManager.PartyMatchTypes MatchType => PartyMatchingManager.PartyMatchTypes.ArenaColosseum;
    public override TextEnum ReplaceMatchingText => TextEnum.MESSAGE_SceneManager_09;
    public override int PlayerCountPerTeam => 4;
    public override bool IsControllableScene => SceneManager.instance.IsArenaColosseumScene();
    public override bool CanExitArena => true;
    public override bool AnnouncesTotalScore => true;
    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;
    protected override TextEnum ScorePenaltyText => TextEnum.ArenaModeController_7002058;

    public override void SendJoin(long joinKey) => ClientLoading.Send_CS_ArenaColosseumJoinMatch(joinKey);

    public override void ShowRewardUI(ArenaMatchOutcome outcome, RewardToInvenResult reward) { }

    public void ShowWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }

    public void GotoArenaColosseumMenu() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ARENA_COLOSSEUM);

    public ArenaColosseumTargetingCount[]? TargetingCount => null;
}
