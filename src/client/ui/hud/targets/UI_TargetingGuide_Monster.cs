/*
 * Fills the guide with hostile monsters near the player, nearest first, and passes a picked target
 * on to the play buttons. FindCandidates decides who enters and Stays who remains, and the two ask
 * for different things outside the battlefield.
 */
using Engine;

/// <summary>Lists the hostile monsters nearby, on the battlefield.</summary>
[PlainTemplate(false)]
public sealed class UI_TargetingGuide_Monster : TargetingGuideBase
{
    private readonly SortByDistanceComparer byDistance = new();

    /// <summary>
    /// Outside the battlefield a listed monster may leave the range and still stay, although it had
    /// to be in range to enter.
    /// </summary>
    protected override bool Stays(LivingObject actor) => IsOnTheMap(actor) && (!Scene.IsBattleFieldScene() || IsInRange(actor, PlayerSide.Player!));

    protected override void FindCandidates(List<LivingObject> candidates)
    {
        var player = PlayerSide.Player!;
        foreach (var monster in MonsterManager.instance.MonstersByFieldObjectID.Values)
        {
            if (monster.Exists() && IsHostile(monster) && IsInRange(monster, player))
                candidates.Add(monster);
        }
        // The comparer measures from Center, so it is set anew before each sort.
        byDistance.Center = player.Owner;
        candidates.Sort(byDistance);
    }

    protected override bool IsMarked(LivingObject target) => PlayerSide.Controller is var controller && controller.Exists() && controller.ManualTarget == target;

    protected override void OnTargetPicked()
    {
        // Does nothing when the play buttons are not there.
        if (UIManager.instance.Get<UI_PlayButtonSystem>() is var buttons && buttons.Exists())
            buttons.OnClick_PartyStatusItem();
    }
}
