/*
 * Checks which deeds move a goal's count, by playing them through packets and reading the
 * achievement book or the raised actions on the server. The cases are ones where a simple count
 * would go wrong: goods that come back, gear that changes while worn or arrives by mail, quests
 * tied to a region, and relics filled before their goal opens. Hero and SerialOf look up the
 * player's character and item serials anew each time. Where a state would take long to reach by
 * play, the tests write it straight into the character.
 */
using Server;
using static CONTENTS_ACTION;
using static E_RESULT;
using static Tests.GrowthStock;

namespace Tests.Server;

/// <summary>What counts towards goals, in whatever way it comes about.</summary>
public sealed class GoalTests : ServerTest
{
    private const int Potions = 540101, Ore = 180015;

    /// <summary>
    /// This is a server.Run of its own and is also read inside other calls to Run, so Run has to
    /// allow nesting. The lookup goes by name, so it needs a player who was created first.
    /// </summary>
    private Character Hero => server.Run(static world => world.Accounts.FindCharacter("Player1")!);

    [Fact]
    public void What_comes_back_was_neither_found_nor_earned_nor_spent()
    {
        var player = Play(CraftTests.Crafter with { Rewards = [.. CraftTests.Crafter.Rewards!, Reward.Of(E_REWARD_TYPE.ITEM, 9999, Ore)] });
        var total = new Dictionary<CONTENTS_ACTION, long>();
        // Sums the amounts by action. It is added after Play, so the goods the player starts with
        // are not counted.
        server.Run(world => world.AddListener<Acted>(acted => total[acted.Action] = total.GetValueOrDefault(acted.Action) + acted.Amount, 0));

        player.Ask<SC_CraftItem>(new CS_CraftItem { craftDesignIndex = Potions, count = 100 });
        // Starting a craft must not count its gold yet, because cancelling gives it back and a
        // goal once reached is not undone.
        Assert.DoesNotContain(USE_GOLD, total);
        Assert.Equal(SUCCESSED, player.Ask<SC_CancelToCraftItem>(new CS_CancelToCraftItem { craftDesignIndex = Potions }).result);

        var offer = player.Ask<SC_MarketSell>(new CS_MarketSell { itemSerial = SerialOf(Ore), sellCount = 50, piecePrice = 5 }).marketItem.marketId;
        Assert.Equal(SUCCESSED, player.Ask<SC_MarketSellCancel>(new CS_MarketSellCancel { marketId = offer }).eResult);
        var letter = server.Run(world => world.Get<Mails>().LettersOf(Hero)[0].Id);
        // The cancelled ore comes back by mail, so it has to be fetched before the stack is whole
        // again. The 50 pieces then bring it back to 9999.
        Assert.Equal(SUCCESSED, player.Ask<SC_MailRetrieve>(new CS_MailRetrieve { mailId = letter }).result);
        Assert.Equal(9999, server.Run(_ => Hero.State<Bag>().StackOf(Ore).wStackCnt));
        // An action may have been raised as long as its amounts add up to nothing, so the sums are
        // checked and not the keys.
        Assert.DoesNotContain(total, static count => count.Value != 0);

        // A goal that was reached would stay so: gold is spent once the craft can no longer be cancelled.
        player.Ask<SC_CraftItem>(new CS_CraftItem { craftDesignIndex = Potions, count = 100 });
        server.Advance(TimeSpan.FromMinutes(2));
        // The 100 pieces cost 2000 gold, or 20 each, counted once. The earlier craft, started and
        // cancelled, adds nothing.
        Assert.Equal(2000, total[USE_GOLD]);
    }

    [Fact]
    public void Gear_that_grows_while_it_is_worn_counts_at_its_new_level()
    {
        const int BookAxe = 181600, FirstGoal = 430001;
        var player = Play(new() { Level = 30, Gold = 1_000_000 });
        var (axe, food) = server.Run(static world => (Put(world, BookAxe).itemSerial, Put(world, WeaponEssence).itemSerial));
        // The axe is put on directly on the server, before it grows, so no act of equipping comes
        // after the growth to count the new level.
        server.Run(_ => Hero.State<Outfit>().Worn().Gear.snArr[0] = axe);
        // The material array always has MostMaterials places; the one essence takes the first and
        // zeros fill the rest.
        var level = player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = axe, itemSerialMaterialArr = [food, .. new int[GrowthRules.MostMaterials - 1]] }).lv;
        Assert.True(level > 1);
        // The count is kept under FirstGoal and must equal the level reached, which the check
        // above has shown to be more than the starting one.
        Assert.Equal(level, server.Run(_ => Hero.State<AchievementBook>().Counts.GetValueOrDefault(FirstGoal)));
    }

    [Fact]
    public void Gear_from_the_mail_counts_with_its_attribute()
    {
        const int BeastWeapon = 701111;
        var player = Play();
        var letter = server.Run(world =>
        {
            var mails = world.Get<Mails>();
            // The axe is made with its attribute before it is sent, so the goal can only be
            // reached if the mail hands over the item as it is.
            mails.SendOwn(Hero, "", Attributed(1)(world.Get<Inventory>().Make(world.Tables.Find<ItemRawData>(AncientAxe)!, 1)));
            return mails.LettersOf(Hero)[0].Id;
        });
        Assert.Equal(SUCCESSED, player.Ask<SC_MailRetrieve>(new CS_MailRetrieve { mailId = letter }).result);
        Assert.True(server.Run(world => world.Get<Achievements>().IsReached(Hero, BeastWeapon)));
    }

    [Fact]
    public void A_side_quest_counts_for_its_own_region_wherever_it_is_handed_in()
    {
        const int SideQuest = 1030201, HandIn = 103020103, Region = 610113;
        var player = Play(new() { Level = 10 });
        server.Run(_ => Hero.State<QuestLog>().Held.Add(new() { Group = SideQuest, Step = HandIn }));
        player.Ask<SC_QuestComplete>(new CS_QuestProgress { stFieldQuestInfo = new() { dwQuestIndex = HandIn, dwProgressCount = 1 } });
        Assert.Equal(1, server.Run(_ => Hero.State<AchievementBook>().Counts.GetValueOrDefault(Region)));

        // Others were done before that counted.
        Assert.True(server.Run(world =>
        {
            Hero.State<QuestLog>().Completed.UnionWith([SideQuest + 1, SideQuest + 2]);
            // The two further quests were written into the log without being handed in, so no
            // action told of them. Selecting the character has to count them from the log, and
            // with the first they reach the goal.
            world.Raise(new CharacterSelected(world.Players[0]));
            return world.Get<Achievements>().IsReached(Hero, Region);
        }));
    }

    [Fact]
    public void A_relic_that_is_full_already_counts_when_its_goal_opens()
    {
        const int Dawn = 630021, Dusk = 630022, Stars = 630023;
        var player = Play();
        server.Run(world =>
        {
            Fill(Equipment_Rune.RelicPage.Page_1);
            Fill(Equipment_Rune.RelicPage.Page_2);
            // Only the action for the first relic is raised, though both pages are full. Dusk must
            // be found reached by looking at the worn runes when claiming Dawn opens it, so the
            // loop below has to claim Dawn first.
            world.Raise(new Acted(Hero, RUNE_RELIC_COMPLETE_1));
        });
        foreach (var goal in new[] { Dawn, Dusk })
            Assert.Equal(SUCCESSED, player.Ask<SC_AchieveComplete>(new CS_AchieveComplete { achieveIndex = (uint)goal }).result);
        // Nothing was put on a further page, so the opening of Stars alone must not count it as
        // reached.
        Assert.False(server.Run(world => world.Get<Achievements>().IsReached(Hero, Stars)));

        // Writes 1 into Slot.Max entries in a row, starting at the page's first slot, so that
        // every slot of the page counts as taken.
        void Fill(Equipment_Rune.RelicPage page) =>
            Hero.State<WornRunes>().Serials.AsSpan(Equipment_Rune.ToArrayIndex(page, Equipment_Rune.Slot.Slot_1), (int)Equipment_Rune.Slot.Max).Fill(1);
    }

    private int SerialOf(int item) => server.Run(_ => Hero.State<Bag>().StackOf(item).itemSerial);
}
