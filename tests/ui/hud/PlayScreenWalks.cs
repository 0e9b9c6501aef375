/*
 * Plays the field screen through a simulated pointer and keyboard and checks the result in the UI,
 * the client's state and the server's world. Each test opens its own walk, awaits the elements it
 * needs and then presses, holds or steps time, since the effects of input show only after further
 * steps. PadFight and PlayScreen reach a monster through Approach, while AtRest gathers the frame
 * hooks of live components to measure what they allocate.
 */
using System.Numerics;
using System.Reflection;
using Brask;
using Brask.UI;
using Engine;
using SlotIndex = UI_BaseSlotPad.SlotIndex;

namespace Tests;

/// <summary>The play screen in a field: a fight with its buttons, its looks in windows of every shape, and its cost at rest.</summary>
public class PlayScreenWalks
{
    internal static readonly Vector3 Gate = new(0, 1, -14);

    [Fact]
    public void A_monster_is_killed_with_the_buttons_of_the_pad() => Walk.Run(PadFight);

    [Fact]
    public void A_charm_and_the_weapon_of_a_costume_bring_skills_of_their_own() => Walk.Run(GearSkills);

    [Fact]
    public void The_buttons_around_the_field_do_what_they_show() => Walk.Run(PlayButtons);

    [Fact]
    public void Each_shortcut_opens_its_screen_or_explains_its_lock_and_leads_back() => Walk.Run(Shortcuts);

    [Theory]
    [InlineData("1024x768")]
    [InlineData("1680x720")]
    [InlineData("3840x2160")]
    public void Everything_has_its_place_in_a_window_of(string size) => Walk.Run(PlayScreen, size);

    [Fact]
    public void At_rest_it_allocates_nothing_and_is_not_drawn_anew() => Walk.Run(AtRest);

    /// <summary>Puts a state on an actor as the server's notice would.</summary>
    internal static void AddState(LivingObject actor, uint state, uint seconds) => actor.Controllers.StateController.AddState(state, state, seconds * 1000, 1);

    /// <summary>
    /// One fight in a fixed order: the monster strikes first, then the gathering button displaces
    /// the attack button while a skill is used, then the attack button finishes the monster. The
    /// kill must bring experience and the skill must cool down again.
    /// </summary>
    private static void PadFight()
    {
        using var walk = Walk.InField(new() { Level = 3, Position = Gate });
        var (pad, status, data) = (walk.Await<UI_ActionSlotPad>(), walk.Await<UI_PlayerStatus>(), walk.Player.CharacterData);
        var monster = Approach(walk);
        // The gauge is compared only after a blow, because at full health it could match without
        // ever having been updated.
        walk.Await(() => data.Health.Value < data.MaxHealth.Value, "the monster's blow", seconds: 15);
        Assert.Equal((int)data.Health.Value, status.m_uiGaugeHP.CurValue);
        Assert.EndsWith("3", status.m_uiCharacterLevel.Text);
        walk.Keep("Hurt");

        // In a fight what can be gathered here takes the place of the attack alone, also of one that is held.
        var (skill, attack) = (pad.ButtonOf(SlotIndex.SKILL1), pad.ButtonOf(SlotIndex.ATTACK).Owner);
        // The pointer is driven by hand here, since the button must still be down when the
        // Sampling state arrives. It is released only afterwards, and the attack button must then
        // be scaled to zero.
        walk.PointAt(attack);
        walk.Display.Next.ButtonsDown = MouseButtons.Left;
        walk.Step(2);
        UI_PlayActionButtons.OnPlayActionButtons(ActionButtonState.Sampling);
        walk.Display.Next.ButtonsDown = MouseButtons.None;
        walk.Step(2);
        Assert.Equal(Vector3.Zero, attack.LocalScale);
        walk.Keep("BesideOre");
        walk.Press(skill);
        walk.Await(() => skill.IsCooling, "the cool-down", seconds: 2);
        // The attack button has to be back before the loop below can hold it.
        UI_PlayActionButtons.OffPlayActionButtons(ActionButtonState.Sampling);
        walk.StepSeconds(0.6);
        walk.Keep("Skill");

        // Allows twenty holds of one second. The check stands at the head of the loop, so it fails
        // only when the monster is still alive after the twentieth hold.
        for (var holds = 0; !monster.IsDie(); holds++)
        {
            Assert.True(holds < 20, "The attack button kills nothing.");
            walk.Hold(pad.ButtonOf(SlotIndex.ATTACK).Owner, seconds: 1);
        }
        walk.Await(() => status.m_uiGaugeExp.CurValue > 0, "experience", seconds: 2);
        walk.Await(() => !skill.IsCooling, "the end of the cool-down", seconds: 30);
        walk.StepSeconds(0.1);
        walk.Keep("Ready");
    }

    /// <summary>
    /// Wears two pieces of gear and expects SKILL5 and SKILL6 to work through them, each leaving
    /// its own state on the player.
    /// </summary>
    private static void GearSkills()
    {
        const int AncientCharm = 187705, CeremonialAxe = 731100;

        using var walk = Walk.InField(new() { Level = 30, Gear = [AncientCharm, CeremonialAxe] });
        var pad = walk.Await<UI_ActionSlotPad>();
        walk.StepSeconds(1);
        walk.Keep("Worn");
        foreach (var (slot, state) in (ReadOnlySpan<(SlotIndex, int)>)[(SlotIndex.SKILL5, 190004), (SlotIndex.SKILL6, 149010)])
        {
            walk.Press(pad.ButtonOf(slot));
            // The state is looked up in the server's world, not in the client, so the press has to
            // travel the whole way to count.
            walk.Await(() => walk.Server.Run(world => world.Players[0].Actor!.States.Exists(held => held.Row.Index == state)), "the state of the skill", seconds: 3);
            walk.Keep($"Used{slot}");
            walk.StepSeconds(1);
        }
    }

    /// <summary>
    /// One long walk whose parts build on each other: the checks in the camp come first, then the
    /// talk with its people, then the way out, and last the return.
    /// </summary>
    private static void PlayButtons()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 10 });
        var (buttons, pad) = (walk.Await<UI_PlayButtonSystem>(), walk.Await<UI_ActionSlotPad>());
        walk.StepSeconds(1);
        walk.Keep("Camp");
        Assert.Equal(ActionButtonState.Normal, UI_PlayActionButtons.LastOnState);
        // Kept to measure later how far the player has walked away.
        var camp = walk.Player.Owner.Position;
        Assert.False(walk.Sees("SpecialAchieve"));

        var playTypes = new List<BattlePlayType>();
        // Each press goes to the one toggle that is active at that moment, and Single throws if
        // there is none or more than one. Three presses must run through the three play types and
        // end on Manual.
        for (var i = 0; i < 3; i++)
        {
            walk.Press(buttons.m_TogglePair.Single(static pair => pair.Toggle.Owner.Active).Toggle);
            playTypes.Add(UserDataStorage.BattleInfo.PlayType.Value);
        }
        Assert.Equal([BattlePlayType.AutoNormalAttack, BattlePlayType.Auto, BattlePlayType.Manual], playTypes);

        foreach (var mode in (CameraController.ViewModes[])[CameraController.ViewModes.Fixed, CameraController.ViewModes.Free, CameraController.ViewModes.Near])
        {
            walk.Press("CameraMode");
            walk.StepSeconds(0.5);
            Assert.Equal(mode, CameraController.instance.ViewMode);
        }

        // Two states with different indexes must fill two cells of the list. Cells with an empty
        // description are not counted.
        AddState(walk.Player, 149007, 60);
        AddState(walk.Player, 149008, 600);
        walk.Step(2);
        walk.Press(walk.Find("OwnStates").GetBelow<UI_PlayerBuffListItem>()!);
        var list = walk.Await<UI_PlayerStateListExt>(static list => list.IsLive);
        walk.Step(2);
        walk.Keep("States");
        Assert.Equal(2, list.Owner.GetAllBelow<UI_PlayerStateListExtItem>().Count(static cell => cell.desc.Text.Length > 0));
        walk.Press(list);
        Assert.False(list.IsLive);

        // Beside the people of the camp, the button to talk to them has the pad's place.
        walk.Hold(Key.W, () => walk.Await(() => UI_PlayActionButtons.LastOnState == ActionButtonState.NPCTalkEnable, seconds: 5));
        walk.Press(walk.Await<UI_PlayActionButtons>().m_NPCTalkBtn);
        walk.StepSeconds(0.5);
        walk.Keep("Talk");
        // Both conditions are needed: the distance shows that the camp is left behind, and the
        // Normal state shows that the pad has its place back, so that SKILL5 can be pressed.
        walk.Hold(Key.W, () => walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, camp) > 12 && UI_PlayActionButtons.LastOnState == ActionButtonState.Normal, seconds: 10));
        walk.Press(pad.ButtonOf(SlotIndex.SKILL5));
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);

        walk.Press(pad.returnButton);
        walk.Await(() => pad.returnCooldown.Owner.Active, "the return's cool-down", seconds: 15);
        walk.StepSeconds(2);
        walk.Keep("Returned");
    }

    /// <summary>
    /// Visits each live shortcut and comes back to the field page after each one, because the next
    /// press needs the buttons of that page.
    /// </summary>
    private static void Shortcuts()
    {
        using var walk = Walk.InField();
        var buttons = walk.Await<UI_PlayButtonSystem>();
        walk.StepSeconds(1);
        walk.Keep("Start");
        Assert.Equal(ActionButtonState.Normal, UI_PlayActionButtons.LastOnState);
        // ToList fixes the choice before the first press. Without it the filter would run between
        // presses, while screens open and close.
        foreach (var shortcut in buttons.m_ShortcutMenuButtons.Where(static shortcut => shortcut.IsLive).ToList())
        {
            walk.Press(shortcut.m_NormalButton!);
            walk.StepSeconds(1);
            walk.Keep(shortcut.Name);
            // If the field page is still current, what was opened lies over it and Escape closes
            // it. Otherwise another page has taken over and its own back button leads home.
            if (UIManager.instance.PageController.CurrentPage is UIPage_InGameField)
                walk.Press(Key.Escape);
            else
                walk.Press("m_btnPrevious");
            walk.StepSeconds(1);
            Assert.IsType<UIPage_InGameField>(UIManager.instance.PageController.CurrentPage);
        }

        // The buttons are refreshed after the setting changes, and then MainMenu must be the only
        // live shortcut.
        Configuration.MainMenuMinimize = true;
        buttons.MainMenuRefresh();
        Assert.Equal("MainMenu", buttons.m_ShortcutMenuButtons.Single(static shortcut => shortcut.IsLive).Name);
    }

    /// <summary>
    /// Splits a size such as "1024x768" at the x into 1024 and 768 for the window. The size is also
    /// part of the walk's name, which keeps the three runs apart.
    /// </summary>
    private static void PlayScreen(string size)
    {
        var sides = size.Split('x');
        var setup = new WalkSetup { Size = (sides[0].ToInt32(), sides[1].ToInt32()) };
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 4, Position = Gate }, setup, $"PlayScreen-{size}");
        var pad = walk.Await<UI_ActionSlotPad>();
        Approach(walk);
        // The panel may not exist yet, so it is fetched once per try and asked for its visibility
        // only after Exists.
        walk.Await(() => UIManager.instance.Get<UI_TargetStatus>() is var panel && panel.Exists() && panel.IsVisible, "a target", seconds: 5);
        // All mobs get the state, so it does not matter which of them is the target.
        foreach (var monster in ActorManager.instance.Actors.Where(static actor => actor.IsMob))
            AddState(monster, 149002, 30);
        Assert.NotEmpty(UIManager.instance.Get<UI_PlayerState>()!.Owner.GetAllBelow<UI_PlayerBuffListItem>());

        AddState(walk.Player, 149008, 60);
        walk.Press(pad.ButtonOf(SlotIndex.SKILL1));
        walk.StepSeconds(0.8);
        walk.Keep("Fight");
    }

    /// <summary>
    /// Measures two costs of an idle screen: redraws, by the canvas's pass count, and allocations,
    /// by calling the periodic methods one by one.
    /// </summary>
    private static void AtRest()
    {
        // On the first maps the pad marks what is ready, and that pulses.
        using var walk = Walk.InField(new() { Level = 12, Map = 1002 }, WalkSetup.Unseen);
        var pad = walk.Await<UI_ActionSlotPad>();
        var canvas = pad.Owner.GetAbove<Canvas>()!;
        // The long wait lets the screen settle, so that the passes of its opening are not counted
        // in the three seconds that follow.
        walk.StepSeconds(15);

        var passes = canvas.Passes;
        walk.StepSeconds(3);
        Assert.Equal(passes, canvas.Passes);

        // The server and the driver allocate on this thread too, so the screens' periodic work is measured by itself.
        Action[] work = [pad.UpdateCoolTime, pad.UpdateSummonButton, .. UIManager.instance.Owner.GetAllBelow<Component>().Where(static part => part.IsLive).SelectMany(FrameHooks)];
        // The offending hooks are collected as names such as "UI_ActionSlotPad.UpdateCoolTime", so
        // a failure tells where to look.
        Assert.Empty(work.Where(static hook => Allocations.Of(hook) > 0).Select(static hook => $"{hook.Target!.GetType().Name}.{hook.Method.Name}"));
    }

    /// <summary>
    /// Binds the two non-public frame methods of a component to delegates, so that measuring them
    /// involves no reflection. The lookup also finds inherited protected methods but not private
    /// ones of a base class, and a component lacking either method makes this throw.
    /// </summary>
    private static IEnumerable<Action> FrameHooks(Component part) => ((string[])["EachFrame", "EachLateFrame"])
        .Select(name => part.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Action>(part));

    /// <summary>
    /// Waits until a monster exists before fetching it, then walks the player up to it. Callers get
    /// the same monster back, so they can follow its fate.
    /// </summary>
    private static LivingObject Approach(Walk walk)
    {
        walk.Await(() => FirstFightWalks.NearestMonster(walk).Exists(), "monsters", seconds: 10);
        var monster = FirstFightWalks.NearestMonster(walk)!;
        FirstFightWalks.WalkUpTo(walk, monster);
        return monster;
    }
}
