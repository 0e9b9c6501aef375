using Engine;
using Tests.Features;
using Tests.Server;

namespace Tests;

/// <summary>An hour of play, with automatic quests: the story, then what the tracker recommends, and errands between.</summary>
public class LongPlayTests
{
    /// <summary>In seconds of the game. The first minutes meet most things for the first time.</summary>
    private const int BetweenCounts = 600, BetweenErrands = 420, Counts = 6;

    /// <summary>Who gets no quest's step done for so long has nothing to do, or nothing that he is strong enough for.</summary>
    private const int LongestLull = 420;

    [Fact]
    public void An_hour_of_automatic_play_piles_nothing_up_and_never_runs_dry() => Walk.Run(PlayOn);

    private static void PlayOn()
    {
        using var walk = Walk.InField(new() { Story = 0 }, WalkSetup.Unseen);
        walk.Frame = 0.1;
        walk.Await(static () => QuestManager.instance.CurMainQuest is not null);
        var (player, maps) = (new StoryPlayer(walk), new HashSet<int>());
        var (objects, memory) = (new List<Dictionary<Type, int>>(), new List<long>());
        var (quests, lastQuest, nextErrand, start) = (0, Clock.Time, Clock.Time + BetweenErrands, Clock.Time);
        QuestManager.instance.OnEventQuestComplete.Add(step => (quests, lastQuest) = (quests + (step.ParentQuestGroup.IsLastQuestProcess(step.QuestIndex) ? 1 : 0), Clock.Time));
        for (var i = 1; i <= Counts; i++)
        {
            player.PlayUntil(() =>
            {
                maps.Add(SceneManager.instance.CurrentScene?.SceneID ?? 0);
                Assert.True(Clock.Time - lastQuest < LongestLull, $"nothing to do since minute {(lastQuest - start) / 60:0}");
                if (Clock.Time < nextErrand || !player.IsFree)
                    return Clock.Time >= start + i * BetweenCounts && !ClientLoading.IsLoading;

                RunErrands(player);
                nextErrand = Clock.Time + BetweenErrands;
                return false;
            });
            // The bag fills, and letters are seen for the first time; screens, figures and listeners come and go.
            // What effects are at hand depends on the largest fight on the map, and actors note those that play for them.
            EffectManager.instance.ClearPool();
            EffectManager.instance.InitPool();
            walk.Step();
            List<LivingObject> actors = [];
            Loaded.All(actors);
            actors.ForEach(static actor => actor.Controllers?.EffectController?.Clear());
            // Loaded templates are left out: with each level he meets some that he has not met before. So are the flashes that
            // the monsters of this map keep from their first hit on, the groups that numbers and gauges get when they first fade, and
            // clips, most of which belong to templates that screens and effects keep.
            objects.Add(Reachable.Count(typeof(ContentFile), typeof(AnimationEventController_Effect))
                .Where(static pair => (pair.Key.IsSubclassOf(typeof(Component)) && pair.Key != typeof(Group) && pair.Key != typeof(Clip)) || pair.Key.IsSubclassOf(typeof(Delegate))).ToDictionary());
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
        }

        Assert.True(maps.Count >= 6 && quests >= 40, $"{maps.Count} maps, {quests} quests");
        Assert.InRange(walk.Player.CharacterData.Level, 25, 29);
        Assert.True(Reachable.Growing(objects) is var growing && growing == "", growing);
        // A town is smaller than a field, so the largest of the first half counts.
        Assert.True(memory[^1] < memory[..(Counts / 2)].Max() * 1.1, $"bytes in use: {string.Join(", ", memory)}");
    }

    /// <summary>Takes his mail, sells what he does not wear and buys potions.</summary>
    private static void RunErrands(StoryPlayer player)
    {
        // A tap on the quest that he follows stops him: it would lead him away, also with the shop open.
        player.Press("m_questGroupName", static () => QuestManager.instance.UserTargetQuest is null);
        var mail = UserDataStorage.MailBoxInfo.Value;
        var mailbox = Open<UI_MailSystem>(player, "Mailbox");
        player.Press("m_RecvAllMailBtn", () => mail.GetMailCountByCurrentType() == 0);
        player.Leave(mailbox);

        Open<UI_CharacterInfo>(player, "Inventory");
        // A quest may call him away to another map, and the bag is closed.
        var sale = Open<UI_ItemAutoSell_Popup>(player, "m_ButtonAutoSell", "Inventory");
        player.Press("m_selectAll", () => sale.m_selectAll.IsOn);
        player.Press("ConfirmSale", () => !sale.Exists() || !sale.IsLive || !sale.m_sellButton.Interactable);
        player.Leave(Loaded.First<UI_CharacterInfo>()!);

        var shop = Open<UI_Shop>(player, "Shop");
        player.Press(() => FirstOffer(shop), static () => ShopWalks.FindCard(ShopTests.Potions).Exists());
        player.Press(static () => ShopWalks.FindCard(ShopTests.Potions)!.m_BaseButton, IsOpen<UI_BuyItemAmountManualPopup>);
        player.Press("m_BuyButton", static () => !IsOpen<UI_BuyItemAmountManualPopup>());
        player.Leave(shop);
    }

    private static Component? FirstOffer(UI_Shop shop) =>
        shop.Owner.GetBelow<UI_Shop_Recommend>() is var offers && offers.Exists() ? offers.m_ScrollView.GetItems<ScrollViewSlot>().FirstOrDefault() : null;

    private static T Open<T>(StoryPlayer player, params string[] buttons) where T : UIBase
    {
        player.Press(buttons, IsOpen<T>);
        return Loaded.First<T>()!;
    }

    private static bool IsOpen<T>() where T : UIBase => Loaded.First<T>() is var screen && screen.Exists() && screen.IsLive;
}
