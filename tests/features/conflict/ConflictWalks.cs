using Engine;
using Server;
using static E_CONFLICT_EVENT_STATE;

namespace Tests.Features;

public class ConflictWalks
{
    private const int Border = 3001;

    private static ConflictManager Conflict => ConflictManager.instance;

    [Fact]
    public void A_conflict_is_called_out_entered_fought_and_pays() => Walk.Run(GroundConflict);

    private static void GroundConflict()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = 1003 }, new() { HasConflicts = true });
        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.FromMinutes(9));
        walk.Await<UI_SystemMessage>();
        walk.Keep("Notice");

        // The client's list is new again.
        walk.StepSeconds(11);

        var menu = walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.Press(menu.m_MenuArenaTab.TabButtonList[1]);
        walk.Press("Conflict");
        walk.Await<UI_Conflict>();
        walk.StepSeconds(1);
        walk.Keep("List");
        walk.Press("WinReward");
        walk.StepSeconds(1);
        walk.Keep("Prize");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(walk.Await<UI_Conflict_Item>().m_EnterButton);
        walk.AwaitField();
        walk.Await<UI_Conflict_Gauge_AreaConquest>();
        walk.StepSeconds(3);
        walk.Keep("Waiting");

        AdvanceTo(walk, E_FIELD_CONFLICT.AREA_CONQUEST, TimeSpan.Zero);
        walk.Await(static () => Conflict.CurrentConflictStateType == IN_PROGRESS, "the start");
        walk.Await<UI_Conflict_Start>();
        walk.StepSeconds(1);
        walk.Keep("Start");

        // The chase leads him there by itself. From here on chance has its part in what is told.
        walk.NotesScreens = false;
        walk.Await(static () => Conflict.IsPlayerInConflictArea(), "the square", seconds: 60);
        walk.StepSeconds(3);
        walk.Keep("Square");
        walk.Press(UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>()!.m_BattleSituationButton);
        walk.StepSeconds(1);
        walk.Keep("Situation");
        walk.Press(Key.Escape);
        walk.StepSeconds(24);
        walk.Keep("Fight");

        Assert.True(walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Describe().tarskStats.Sum(static fighter => fighter.sumOfDamage)) > 0);
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 200);
        walk.Await<UI_Conflict_Result>();
        walk.StepSeconds(1);
        walk.Keep("Won");
        var gold = UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin;
        Assert.True(gold >= 6000);
        walk.Await<UI_Conflict_Reward>();
        walk.StepSeconds(1);
        walk.Keep("Reward");
        walk.Press("ConflictRewardOk");
        walk.StepSeconds(2);
        Assert.False(walk.Sees("ConflictRewardOk"));
        Assert.False(UIManager.instance.Get<UI_Conflict_Gauge_AreaConquest>().Exists());
        walk.Keep("After");
    }

    private static void AdvanceTo(Walk walk, E_FIELD_CONFLICT type, TimeSpan lead) => walk.Server.Advance(walk.Server.Run(world =>
        world.Openings.All<ConflictData>().First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == type).Begin - lead - world.Clock.Now));
}
