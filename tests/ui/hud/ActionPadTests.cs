/*
 * Plays the action buttons of the field screen: skill slots, the stack of button states, chain
 * skills, the potion and the highlights. Each fact hands a static method to Walk.Run, and that
 * method opens its own walk in the field and waits for the screen it needs. The tests press
 * buttons or change the player's skills, locks and counts directly, then step time and look at
 * what the buttons show or send. Several checks follow a short wait because the buttons take up
 * such changes only as frames pass.
 */
using Engine;
using static ActionButtonState;
using Code = GameCommand.Button;
using SlotIndex = UI_BaseSlotPad.SlotIndex;

namespace Tests;

public class ActionPadTests
{
    [Fact]
    public void A_tap_sends_a_skill_for_one_frame_and_a_hold_or_a_hidden_or_locked_button_sends_none() => Walk.Run(Presses);

    [Fact]
    public void The_newest_state_chooses_the_buttons() => Walk.Run(StateStack);

    [Fact]
    public void A_chain_skill_takes_the_place_of_its_specialisation_and_gives_it_back() => Walk.Run(ChainWindow);

    [Fact]
    public void The_potion_shows_its_count_and_cool_down_and_offers_more_when_none_is_left() => Walk.Run(Potion);

    [Fact]
    public void The_first_map_highlights_the_buttons_that_are_ready() => Walk.Run(Highlights);

    private static void Presses()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var pad = walk.Await<UI_ActionSlotPad>();
        walk.StepSeconds(0.5);
        var listener = new InputListenBehaviourActionPad();
        pad.SetListener(listener);
        var (skill, attack) = (pad.ButtonOf(SlotIndex.SKILL1), pad.ButtonOf(SlotIndex.ATTACK));
        // Takes a command out of the listener as it looks, so every call uses up what it finds and
        // two calls in a row are not the same check.
        bool Sent() => listener.TryPopGameCommand(out _);

        skill.OnDown();
        Assert.False(Sent());
        // A skill is sent on release, not on press. The command is there in the same frame and no
        // longer after the next step.
        skill.OnUp();
        Assert.True(Sent());
        walk.Step();
        Assert.False(Sent());

        skill.OnDown();
        // Held for 1.5 seconds the press no longer counts as a tap, so the release sends nothing.
        walk.StepSeconds(1.5);
        skill.OnUp();
        Assert.False(Sent());

        skill.OnDown();
        // Hiding the button in the middle of a press drops the press, and showing it again must
        // not revive it.
        skill.SetActiveObject(false);
        Assert.False(Sent());
        skill.SetActiveObject(true);

        // A level gained in the middle of an attack binds the slots anew.
        attack.OnDown();
        Assert.True(Sent());
        // Attack, unlike a skill, sends from the moment it is pressed and repeats while held.
        // Binding the slots anew must not break that hold, so a command is expected 0.3 seconds
        // later without a new press.
        pad.InitCoolTime(true);
        walk.StepSeconds(0.3);
        Assert.True(Sent());
        attack.OnUp();
        walk.Step();
        Assert.False(Sent() || attack.IsCooling);

        var locks = walk.Player.CharacterData.ActionLock;
        locks.Lock(ActionLockType.Stun);
        locks.Lock(ActionLockType.Fear);
        // The locks overlap: releasing Stun must not free the buttons while Fear still holds them.
        locks.Unlock(ActionLockType.Stun);
        attack.OnDown();
        Assert.False(Sent() || pad.potionButton.Interactable || pad.returnButton.Interactable);
        locks.Unlock(ActionLockType.Fear);
        // Checked alone, as this type has to disable the potion by itself.
        locks.Lock(ActionLockType.UncontrolAll);
        Assert.False(pad.potionButton.Interactable);
        locks.Unlock(ActionLockType.UncontrolAll);
        attack.OnDown();
        Assert.True(Sent() && pad.potionButton.Interactable && pad.returnButton.Interactable);

        var closed = pad.ButtonOf(SlotIndex.SKILL4);
        Assert.True(closed.IsCooling && closed.m_PanelLockFreeLevel.Active);
        // GetSkillSlotOpenLevel counts slots from 0, so 3 belongs to SKILL4. The slot after it is
        // closed too but names no level.
        Assert.EndsWith($"{walk.Player.CharacterData.Record!.GetSkillSlotOpenLevel(3)}", closed.m_TxtLockFreeLevel.Text);
        Assert.Equal("", pad.ButtonOf(SlotIndex.SKILL5).m_TxtLockFreeLevel.Text);
        // ButtonPositions is indexed by the number of the SlotIndex, so its order must match the
        // enum.
        Assert.Equal(Code.Skill6, pad.ButtonPositions[(int)SlotIndex.SKILL6].actionCode);
    }

    private static void StateStack()
    {
        using var walk = Walk.InField(new() { Position = PlayScreenWalks.Gate });
        var screen = walk.Await<UI_PlayActionButtons>();
        walk.StepSeconds(0.5);
        // Takes this state off before the table begins, so the steps start without it. In the
        // table, each row pushes or removes one state and names the only element that may then be
        // seen.
        screen.OffActionButtonUI(NPCTalkEnable);
        (bool IsPush, ActionButtonState State, SceneObject Shown)[] steps =
        [
            (true, Sampling, screen.m_SamplingBtn.Owner),
            (true, Interact, screen.m_InteractModeButton.Owner),
            (false, Interact, screen.m_SamplingBtn.Owner),
            (true, Interact, screen.m_InteractModeButton.Owner),
            (false, Sampling, screen.m_InteractModeButton.Owner),
            (true, Normal, screen.m_BattleButtonGroup),
            (false, Normal, screen.m_InteractModeButton.Owner),
            (false, Interact, screen.m_BattleButtonGroup),
            (true, NPCTalkEnable, screen.m_NPCTalkBtn.Owner),
            (true, NPCTalkDisable, screen.m_NPCTalkBtn.Owner),
        ];
        // Interact covers Sampling and gives way to it when removed. Removing Sampling from
        // beneath Interact changes nothing on show. Normal brings the battle buttons, and so does
        // the stack once its last state is gone.
        foreach (var (isPush, state, shown) in steps)
        {
            (isPush ? (Action<ActionButtonState>)screen.OnActionButtonUI : screen.OffActionButtonUI)(state);
            // Elements are hidden by scale, not by their active flag, so a positive X scale means
            // shown. Comparing with a list of one also proves that no other element stays.
            Assert.Equal([shown], steps.Select(static step => step.Shown).Distinct().Where(static part => part.LocalScale.X > 0));
        }
        // Both talk states show the same button. It can be used as long as NPCTalkEnable is in the
        // stack, even with NPCTalkDisable on top.
        Assert.True(screen.m_NPCTalkBtn.Interactable);
        screen.OffActionButtonUI(NPCTalkEnable);
        Assert.False(screen.m_NPCTalkBtn.Interactable);

        walk.Player.CharacterData.ActionLock.Lock(ActionLockType.BattleLimited);
        // The lock puts its own state on top, and releasing it uncovers the one that was there
        // before.
        Assert.Equal(ActionLock, UI_PlayActionButtons.LastOnState);
        walk.Player.CharacterData.ActionLock.Unlock(ActionLockType.BattleLimited);
        Assert.Equal(NPCTalkDisable, UI_PlayActionButtons.LastOnState);

        screen.OnActionButtonUI(Sampling);
        // Fills the screen with sampling progress, a casting bar and a combo count, so that the
        // kept picture shows them together.
        screen.SamplingCoolTimeUI.StartCoolTimeProgress(3, null);
        UI_Gauge_CastingBar.StartSkillCastingBar(walk.Player.Controllers.ActiveSkillController.Skills[0]!.Name, 3);
        UIManager.instance.New<UI_ComboCount>().Show(47);
        walk.StepSeconds(2);
        walk.Keep("Gathering");

        // An empty name with no time ends the bar: the screen still exists, but its owner is
        // inactive.
        UI_Gauge_CastingBar.StartSkillCastingBar("", 0);
        walk.Step();
        Assert.False(UIManager.instance.Get<UI_Gauge_CastingBar>()!.Owner.Active);
    }

    private static void ChainWindow()
    {
        // Counts from 0, so it is the third specialisation, the one of SPECIALIZE3 and
        // Specialize03.
        const int Index = 2;

        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var (pad, skills) = (walk.Await<UI_ActionSlotPad>(), walk.Player.Controllers.ActiveSkillController);
        var (specialisation, chain) = (pad.ButtonOf(SlotIndex.SPECIALIZE3).Owner, pad.ButtonOf(SlotIndex.SPECIALIZECHAIN3));
        walk.StepSeconds(0.5);
        pad.OnApplySkillCooldown(AIStateTypes.Specialize03);
        // No chain skill is bound yet, so using the specialisation must not bring up an empty
        // button.
        Assert.False(chain.Owner.Active);

        // Three ways out of the chain window: its time runs out, the chain skill is used, or the
        // pad is switched off and on.
        Action[] endings =
        [
            () => walk.StepSeconds(5),
            () => pad.OnApplySkillCooldown(AIStateTypes.SpecializeChain03),
            pad.Owner.Reactivate,
        ];
        foreach (var end in endings)
        {
            // Binds the chain skill again for each round, in the controller as well as on the
            // button, so no ending depends on what the one before left behind.
            skills.SkillSpecializeChain[Index] = skills.Skills[0];
            pad.SetButton(SlotIndex.SPECIALIZECHAIN3, skills.Skills[0], 0);
            pad.OnApplySkillCooldown(AIStateTypes.Specialize03);
            walk.StepSeconds(0.2);
            Assert.True(chain.Owner.Active && chain.IsCooling && !specialisation.Active);
            // The chain button appears with a short cool-down of its own, which has to pass before
            // the endings are tried.
            walk.Await(() => !chain.IsCooling, seconds: 1);

            end();
            Assert.True(specialisation.Active && !chain.Owner.Active);
        }

        // The end of a dungeon hides all slots, often just after the last specialisation.
        skills.SkillSpecializeChain[0] = skills.Skills[0];
        pad.SetButton(SlotIndex.SPECIALIZECHAIN1, skills.Skills[0], 0);
        pad.OnApplySkillCooldown(AIStateTypes.Specialize01);
        Assert.True(pad.ButtonOf(SlotIndex.SPECIALIZECHAIN1).Owner.Active);
        walk.Await<UI_PlayActionButtons>().SetActionButtonsHide();
        // The open window ends within these 5 seconds, as in the first ending above. Giving the
        // place back must not show the specialisation on a pad that was hidden meanwhile.
        walk.StepSeconds(5);
        Assert.DoesNotContain(pad.ButtonPositions, static slot => slot.uiButton.Owner.Active);
    }

    private static void Potion()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        // Look pairs the count with the cooling state. The count is null when the offer to buy is
        // shown in its place.
        var (button, potion) = (walk.Await<UI_Potion>(), walk.Player.Controllers.PotionController!.GetPotionObject(PotionType.HP)!);
        (string?, bool) Look() => (button.m_UITextBuy.Owner.Active ? null : button.m_UIPotionCount.Text, button.m_UICoolTime.IsCooling);
        walk.Step(2);

        potion.Count.Value = 2;
        Assert.Equal(("2", false), Look());
        potion.SetCooldown();
        // A change of the count during the cool-down shows at once and leaves the cool-down
        // running.
        potion.Count.Value = 1;
        Assert.Equal(("1", true), Look());
        walk.StepSeconds(potion.CooldownTime + 0.1);
        Assert.Equal(("1", false), Look());

        // The button stays dark when the cool-down of the last one ends. That takes no longer on a slow machine.
        potion.SetCooldown();
        potion.Count.Value = 0;
        // Steps of a whole second imitate a slow machine. The remaining time must still reach
        // exactly 0 after CooldownTime, while the button stays dark because none is left.
        walk.Frame = 1;
        walk.StepSeconds(potion.CooldownTime);
        Assert.Equal((0, (null, true)), (potion.RemainCooldownTime.Value, Look()));
        walk.Frame = 1 / 30.0;

        // A rival does not drink along.
        var rival = CharacterManager.instance.CreateCharacter(
            CharacterManager.Create_PlayerCharacterObjectData(12, OfflineAccount.Character(99, E_CHARACTER_INDEX.MAGE, "Igni", 7)), CharacterTypes.ArenaEnemyBot, false, false)!;
        // The button has to follow the player's own potion though another character with a
        // controller of its own now exists.
        potion.Count.Value = 2;
        Assert.Equal("2", Look().Item1);
        // Raises the item event by hand for the potion's serial. The effect is awaited on the
        // player first, so its absence on the rival is not just a matter of being early.
        UserDataStorage.OnFieldItemChanged!(potion.ItemSerial, 1);
        walk.Await(() => Drinks(walk.Player), seconds: 1);
        walk.Step();
        Assert.False(Drinks(rival));

        // Recognises drinking by the name of an effect anywhere below the character.
        static bool Drinks(CharacterObject character) => character.Owner.GetAllBelow<Effect>().Any(static effect => effect.Owner.Name.Contains("HPPotion"));
    }

    private static void Highlights()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var pad = walk.Await<UI_ActionSlotPad>();
        // Counts only a playing effect with a duration of 0, which leaves out timed effects on the
        // same button.
        bool IsMarked(SlotIndex slot) => pad.ButtonOf(slot).Owner.GetAllBelow<UIEffectLoader>().Any(static effect => effect.m_duration == 0 && effect.IsPlaying);

        walk.StepSeconds(0.5);
        // The first slot is ready and marked, while the fourth is still closed and must not be.
        Assert.True(IsMarked(SlotIndex.SKILL1) && !IsMarked(SlotIndex.SKILL4));
        var skills = walk.Player.Controllers.ActiveSkillController;
        // This value counts up: 0 means just used, and the maximum means ready. The mark has to go
        // and come back with it.
        skills.SkillCoolDownTimeCurrent[0] = 0;
        walk.StepSeconds(0.3);
        Assert.Equal((false, true), (IsMarked(SlotIndex.SKILL1), pad.ButtonOf(SlotIndex.SKILL1).IsCooling));
        skills.SkillCoolDownTimeCurrent[0] = skills.SkillCoolDownTimeMax[0];
        walk.StepSeconds(0.3);
        Assert.Equal((true, false), (IsMarked(SlotIndex.SKILL1), pad.ButtonOf(SlotIndex.SKILL1).IsCooling));
    }
}
