/*
 * Walks through the artifact window as a player would, pressing its buttons on a client connected
 * to a server and keeping pictures on the way. Each fact hands one scenario to Walk.Run.
 * GrowthWalker confirms the questions that follow the enchant button and reads the player's gold,
 * while ArtifactManager tells the level a slot has reached. The scenarios wait for IsEnchanting to
 * end before the next press, since the effect outlasts the server's answer.
 */
using Engine;
using Server;

namespace Tests;

/// <summary>Artifacts by the player's own clicks.</summary>
public sealed class ArtifactWalks
{
    private const int Scroll = 705001, SealedScroll = 705002, Discount = 740002;

    [Fact]
    public void Artifacts_awake_grow_and_fail() => Walk.Run(ArtifactGrowing);

    [Fact]
    public void An_event_makes_each_step_cheaper() => Walk.Run(ArtifactDiscount);

    private static void ArtifactDiscount()
    {
        // The gold is measured to the coin for two steps under the event: the first takes 240 and
        // leaves 480, the second takes those 480.
        using var walk = Walk.InField(new() { Level = 13, Gold = 720, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 2, Scroll)] }, new() { BonusEvents = [Discount] });
        var window = walk.Open<UI_Artifact>(MainMenuListType.Artifact);
        // The tabs count from zero and the slots from one, so tab 1 is slot 2, whose level is
        // awaited below.
        walk.Press(window.m_uiSlotTabControl[0].TabButtonList[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Cheaper");
        walk.Press(window.m_uiSlotInfo.m_enchant);
        new GrowthWalker(walk).Agree();
        walk.Await(static () => ArtifactManager.instance.GetSlotLevel(1, 2) == 1, "the step");
        Assert.Equal(480, GrowthWalker.Gold);
        walk.Await(() => !window.m_uiSlotInfo.IsEnchanting, "the result");
        walk.StepSeconds(0.4);
        walk.Keep("NextStep");

        // For the next he has just enough.
        walk.Press(window.m_uiSlotInfo.m_enchant);
        new GrowthWalker(walk).Agree();
        walk.Await(static () => GrowthWalker.Gold == 0, "the last coin");
        walk.Await(() => !window.m_uiSlotInfo.IsEnchanting, "the last result");
        walk.StepSeconds(0.4);
        walk.Keep("Spent");
    }

    private static void ArtifactGrowing()
    {
        // The single open scroll pays for the first step, so the second must turn to the sealed
        // ones.
        using var walk = Walk.InField(new() { Level = 12, Gold = 4_000, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, Scroll), Reward.Of(E_REWARD_TYPE.ITEM, 3, SealedScroll)] });
        var (player, manager) = (new GrowthWalker(walk), ArtifactManager.instance);
        Assert.True(IndicatorManager.ArtifactIndicatorInformation.IndicatorState.HasFlag(IndicatorState.Attention));
        var window = walk.Open<UI_Artifact>(MainMenuListType.Artifact);
        walk.StepSeconds(0.6);
        walk.Keep("Artifact");

        walk.Press(Slot(1));
        walk.StepSeconds(0.4);
        walk.Keep("Slot");
        walk.Press(window.m_uiSlotInfo.m_requireItemIcon.Owner.GetBelow<Button>()!);
        // The inventory reports a change while the scroll's details are open, so the picture shows
        // them after such a refresh.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        walk.StepSeconds(0.3);
        walk.Keep("Scroll");
        walk.Press(Key.Escape);

        // The first step is certain. What has come of it shows after the effect.
        walk.Press(window.m_uiSlotInfo.m_enchant);
        player.Agree();
        walk.StepSeconds(0.7);
        walk.Keep("Effect");
        walk.Await(() => !window.m_uiSlotInfo.IsEnchanting, "the result");
        player.AssertInStep();
        Assert.Equal(1, manager.GetSlotLevel(1, 1));
        Assert.Equal(3_700, GrowthWalker.Gold);
        walk.StepSeconds(0.4);
        walk.Keep("Activated");

        // Short of scrolls, the player opens sealed ones, and may press again.
        walk.Press(window.m_uiSlotInfo.m_enchant);
        player.Agree();
        // The first step used the only scroll, so a count of 1 can come only from a sealed one.
        walk.Await(() => GrowthWalker.Store.GetPlayerInventory().GetStackableItemCount(Scroll) == 1, "the scroll");
        walk.StepSeconds(3);
        walk.Keep("Unsealed");
        Assert.True(window.m_uiSlotInfo.m_enchant.Interactable);

        // A failed attempt has an effect of its own, after which the button is as before.
        PacketFlow_Artifact.Recv_SC_CharacterArtifactEnchant(new()
        {
            result = E_RESULT.FAILED_ARTIFACT_ENCHANT,
            artifactIndex = 1,
            slotIndex = 1,
            resultEnchantLevel = 1,
            costType = E_PRICE_TYPE.COIN,
            remainCost = (int)GrowthWalker.Gold,
        });
        // The failure was handed straight to the client's packet handler, so it does not hang on
        // the server's chance. The button must be locked as soon as it arrives.
        Assert.False(window.m_uiSlotInfo.m_enchant.Interactable);
        // Looking at another slot during the effect changes the name shown but does not end the
        // effect.
        walk.Press(Slot(2));
        Assert.Equal((true, ArtifactDataTable.instance.Get(1, 2)!.SlotName), (window.m_uiSlotInfo.IsEnchanting, window.m_uiSlotInfo.m_slotName.Text));
        // The wait and the check of the button below are meant for slot 1, so it is chosen again
        // first.
        walk.Press(Slot(1));
        walk.Await(() => !window.m_uiSlotInfo.IsEnchanting, "the failure");
        walk.StepSeconds(0.2);
        walk.Keep("Failed");
        Assert.True(window.m_uiSlotInfo.m_enchant.Interactable);

        // A slot waits for the character's level.
        walk.Press(window.m_uiTabControl.TabButtonList[2]);
        walk.Press(Slot(6));
        walk.StepSeconds(0.4);
        walk.Keep("Locked");
        walk.Press(window.m_uiTabControl.TabButtonList[0]);
        walk.StepSeconds(0.4);
        walk.Keep("Sum");
        walk.Press(Key.Escape);
        walk.Await(() => !window.Exists(), "the menu");

        // Slots are numbered from one within the tab control now active. Single throws unless
        // exactly one is active.
        UI_TabButton_Basic Slot(int slot) => window.m_uiSlotTabControl.Single(static slots => slots.Owner.Active).TabButtonList[slot - 1];
    }
}
