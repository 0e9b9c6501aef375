/*
 * Plays fights in a running client and checks what the screen tells of them: damage numbers,
 * plates over heads, the panels of target and boss, another player's menu, the list of enemies and
 * the banner of kills. Each fact hands a private scenario to Walk.Run. Input goes through the walk
 * or straight to the game's singletons, then frames are stepped, then the UI objects are read. The
 * steps of a scenario build on the state the earlier ones left, so their order matters. PlateOf
 * and ShownNumbers search the live UI anew, and Join brings in further players.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using Hit = UI_Damage.EffectType;

namespace Tests;

/// <summary>Name plates, damage numbers, and the panels of targets and bosses.</summary>
public sealed class FightDisplayTests
{
    [Fact]
    public void A_fight_shows_numbers_plates_and_the_target() => Walk.Run(FightDisplay);

    private static void FightDisplay()
    {
        using var fight = new Sparring(E_CHARACTER_INDEX.WARRIOR, nameof(FightDisplay));
        var walk = fight.Walk;
        fight.Meet();
        // Space stays down until the first hit on the monster is recorded in fight.Shown, with
        // five seconds to get there.
        walk.Hold(Key.Space, () => walk.Await(() => fight.Shown.Exists(hit => hit.Victim == fight.Monster.ActorID), seconds: 5));
        walk.Step(4);
        Assert.Contains($"{fight.Shown.First(hit => hit.Victim == fight.Monster.ActorID).Damage}", ShownNumbers().Select(number => number.Digits));
        var plate = PlateOf(fight.Monster)!;
        Assert.Equal((fight.Monster.Name, true), (plate.m_uiGaugeText!.Text, plate.m_uiGaugeFront.Owner.IsLive));
        Assert.False(PlateOf(fight.Player)!.m_uiGaugeFront.Owner.IsLive);
        walk.Keep("Hit");

        var panel = walk.Await<UI_TargetStatus>(static panel => panel.IsVisible);
        // Without this the press on the panel could not be told from a target chosen before: the
        // ManualTarget checked below has to come from the clicks.
        PlayerSide.Controller!.ClearManualTarget();
        walk.Press("UI_TargetStatus/Body");
        // He hammers on it.
        for (var click = 0; click < 2; click++)
        {
            walk.StepSeconds(0.05);
            walk.Click(walk.Display.Next.Mouse);
        }
        Assert.Same(fight.Monster, PlayerSide.Controller.ManualTarget);
        Assert.True(panel.m_manualTargetFocusing.Active);

        fight.SetHealth(fight.Monster.ActorID, 1);
        walk.Hold(Key.Space, () => walk.Await(fight.Monster.IsDie, seconds: 10));
        walk.Await(() => !PlateOf(fight.Monster).Exists(), seconds: 2);
        // The panel may stay up if it has turned to another target, but it may not show an empty
        // gauge.
        Assert.False(panel.IsVisible && panel.m_uiGauge.CurValue <= 0);
    }

    [Fact]
    public void Numbers_show_their_digits_and_signs_and_leave_the_rest_of_the_screen_alone() => Walk.Run(DamageNumbers);

    private static void DamageNumbers()
    {
        using var walk = Walk.InField();
        var numbers = walk.Await<UI_DamageManager>();
        walk.StepSeconds(2);
        (long Damage, Hit Effect, string Digits, string? Sign)[] cases =
        [
            (0, Hit.NONE, "0", null), (50, Hit.EVASION, "", "Damage_C_Avoid"), (0, Hit.Miss, "", "Damage_C_Miss"),
            (1890, Hit.Heal, "1890", null), (91_234_567, Hit.CRITICAL, "1234567", "Damage_C_DeathBlow"),
        ];
        // The effect decides what is drawn: 50 with EVASION gives its sign and no digits, 1890
        // with Heal gives digits and no sign. Of 91_234_567 the last seven digits remain: 1234567.
        foreach (var (damage, effect, digits, sign) in cases)
        {
            numbers.ShowDamage(damage, walk.Player, walk.Player, null, effect);
            walk.Step(5);
            Assert.Equal((digits, sign is null ? null : GameResourceManager.instance.GetSpriteFullName(sign)), Assert.Single(ShownNumbers()));
            walk.Keep($"{effect}");
            walk.StepSeconds(UI_Damage.DISAPPEAR_TIME);
            Assert.Empty(ShownNumbers());
        }

        // It stays below what hangs over his head, and is not seen behind what covers him, unless that has faded.
        var (button, above) = (walk.Find("Potion"), default(Vector3?));
        // Scale and alpha of a button laid near the number: small and opaque leaves it in sight,
        // eightfold and faded out does too, eightfold and opaque hides it.
        foreach (var (size, alpha, isSeen) in new[] { (1, 1, true), (8, 0, true), (8, 1, false) })
        {
            (button.GetAbove<Group>()!.Alpha, button.LocalScale) = (alpha, Vector3.One);
            numbers.ShowDamage(50, walk.Player, walk.Player, null, Hit.NONE);
            walk.Step(5);
            var number = Array.Find(UIManager.instance.Owner.GetAllBelow<UI_Damage>(), static number => number.Owner.LocalScale.X > 0)!;
            // Set in the first round only, so the button goes to the same place in all three: 100
            // above where the first number stood.
            above ??= number.Owner.Position + new Vector3(0, 100, 0);
            (button.Position, button.LocalScale) = (above.Value, new(size));
            var (height, leap) = (number.Owner.Position.Y, 0f);
            for (var frame = 0; frame < 18; frame++)
            {
                walk.Step();
                (leap, height) = (MathF.Max(leap, MathF.Abs(number.Owner.Position.Y - height)), number.Owner.Position.Y);
            }
            // A hidden number is known by its place, ParkingPosition, and not by the scale that
            // ShownNumbers goes by.
            Assert.Equal(isSeen, number.Owner.Position != UI_Damage.ParkingPosition);
            // The limit of 40 holds for numbers that stay in sight; the way to the parking place
            // is itself a leap and is not judged.
            Assert.True(leap < 40 || !isSeen, $"The number leapt by {leap}.");
            walk.StepSeconds(UI_Damage.DISAPPEAR_TIME);
        }

        // His name, once hidden, comes back when it is well clear, and does not flicker at an edge while he breathes.
        button.LocalScale = Vector3.One;
        walk.StepSeconds(0.5);
        var plate = PlateOf(walk.Player)!;
        // Half the button's height is measured at scale one, which is why the scale is reset
        // before; another scale would spoil the gaps below.
        var (name, reach) = (plate.Owner.Position, Box.Of(button).Height / 2);
        // The gap runs from the button's upper edge up to the plate's position: at -6 they overlap
        // and the plate hides. The same 6 that let it be seen at first does not bring it back, 40
        // does.
        foreach (var (gap, isSeen) in new[] { (6, true), (-6, false), (6, false), (40, true) })
        {
            button.Position = name - new Vector3(0, reach + gap, 0);
            walk.StepSeconds(0.3);
            Assert.Equal((gap, isSeen), (gap, plate.Owner.LocalScale.X > 0));
        }

        var gadgets = UIManager.instance.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET);
        foreach (var screen in gadgets.Owner.GetAllBelow<UIFrame>())
            screen.Close();
        walk.Step(2);
        var passes = gadgets.GraphicRaycaster.Passes;
        // Counts from 0 through the limit, one number more than the stack holds: of 0 to 20 the
        // first has to give way, and 1 to 20 stay.
        for (var hit = 0; hit <= DamagePositionChain.MAX_STACK_COUNT; hit++)
            numbers.ShowDamage(hit, walk.Player, walk.Player, null, Hit.NONE);
        walk.Step(10);
        Assert.Equal(Enumerable.Range(1, 20), ShownNumbers().Select(number => int.Parse(number.Digits, null)).Order());
        // The numbers on their way over ten frames must not cost the gadget layer's raycaster a
        // single further pass.
        Assert.Equal(passes, gadgets.GraphicRaycaster.Passes);

        // Measured with the OBJECT layer on, then again with it off; equal counts mean that the
        // layer adds no allocation to a frame.
        var bytes = BytesOfAFrame();
        UIManager.instance.GetLayer(UIFrame.Layer.OBJECT).SetActiveObject(false);
        Assert.Equal(BytesOfAFrame(), bytes);

        static long BytesOfAFrame() => Allocations.Of(static () => Host.Current.Step(1 / 30.0));
    }

    [Fact]
    public void The_boss_panel_counts_down_and_takes_turns_with_the_target_panel() => Walk.Run(BossPanel);

    private static void BossPanel()
    {
        using var walk = Walk.InField(new() { Level = 30, Position = new Vector3(0, 0.8f, 26) });
        walk.Await(static () => ActorManager.instance.Get(801).Exists(), seconds: 10);
        var boss = (MonsterObject)ActorManager.instance.Get(801)!;
        // This monster will later take the panel's place from the boss. MinBy gives null for an
        // empty sequence, so the field has to hold at least one monster besides him.
        var other = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => monster != boss)
            .MinBy(monster => Vector3.Distance(monster.Owner.Position, boss.Owner.Position))!;
        var controller = PlayerSide.Controller!;
        LivingObject? announced = null;
        UI_BossStatus.OnTargetChanged.Add(target => announced = target);
        walk.Await(UI_BossStatus.IsUIShowing, seconds: 15);
        walk.Await(() => controller.UITargetStatus.Exists());

        // For him who plays by hand it is fought until he lets it go.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        foreach (var expected in new[] { BattlePlayType.AutoNormalAttack, BattlePlayType.Manual })
        {
            walk.Press("UI_BossStatus/Body");
            walk.StepSeconds(0.5);
            Assert.Equal(expected, UserDataStorage.BattleInfo.PlayType.Value);
            if (expected == BattlePlayType.Manual)
                continue;

            // Whoever stands beside him sees his head at the upper edge, and still what he takes.
            walk.StepSeconds(4);
            walk.Await<UI_DamageManager>().ShowDamage(77, walk.Player, boss, null, Hit.NONE);
            walk.Step(5);
            // The boss is being fought, so other numbers may be up; 77 picks out the one thrown
            // here, and Single fails if it is missing or doubled.
            Assert.NotEqual(UI_Damage.ParkingPosition, UIManager.instance.Owner.GetAllBelow<UI_Damage>().Single(static number => number.Owner.LocalScale.X > 0 && DigitsOf(number) == "77").Owner.Position);
        }
        var call = UIManager.instance.New<UI_HolyWar_Alarm>();
        walk.Step();
        var belowBoss = call.m_Call.Box.Place;
        controller.ManualTargeting(other);
        // No step lies between the call and the assert, so the panels have to change over within
        // ManualTargeting itself. The same holds below, when the other's death gives the place
        // back to the boss.
        Assert.Equal((false, true), (UI_BossStatus.IsUIShowing(), controller.UITargetStatus!.IsVisible));
        walk.Step();
        other.LivingData.Health.Value = 0;
        Assert.Equal((true, false), (UI_BossStatus.IsUIShowing(), controller.UITargetStatus.IsVisible));
        walk.Step();
        Assert.Equal(belowBoss, call.m_Call.Box.Place);
        call.Close();

        // Who has stood up again in a raid sees its boss from outside of his zone.
        ZoneManager.instance.CurPlayerZoneList.Clear();
        walk.Step(3);
        Assert.Equal((true, false), (UI_BossStatus.IsUIShowing(), controller.UITargetStatus.IsVisible));
        controller.Enabled = false;

        UI_BossStatus.Show(other, isRaid: false, 0, 0);
        // This call follows at once on the one for the other monster and has to win. Of 75.9
        // seconds to the fury the timer shows 1:15: 75 whole seconds, the fraction cut and not
        // rounded up.
        UI_BossStatus.Show(boss, isRaid: true, remainTimeToFury: 75.9f, remainTimeToExpire: 600);
        walk.Step(2);
        var panel = UIManager.instance.Get<UI_BossStatus>()!;
        Assert.Same(boss, announced);
        Assert.EndsWith("1:15", panel.m_uiFuryTimer.Text, StringComparison.Ordinal);
        Assert.Equal(boss.LivingData.Health.Value, panel.m_uiGauge.CurValue);
        walk.Keep("Boss");

        UI_BossStatus.Hide();
        var intro = UIManager.instance.New<UI_BossIntro>();
        intro.SetBossName(boss.Name, other.Name);
        intro.Open();
        UIManager.instance.Kill();
        walk.Await<UI_PlayerKill>();
        walk.StepSeconds(0.7);
        Assert.False(UI_BossStatus.IsUIShowing());
        walk.Keep("Notices");

        walk.StepSeconds(0.7);
        UIManager.instance.Kill();
        walk.StepSeconds(0.7);
        Assert.True(UIManager.instance.Get<UI_PlayerKill>()!.IsLive);
    }

    [Fact]
    public void A_friendly_player_has_a_menu_and_can_be_looked_at() => Walk.Run(OtherPlayers);

    private static void OtherPlayers()
    {
        var place = new Vector3(0, 0, -30);
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Position = place });
        var friend = Join(walk, new() { Class = E_CHARACTER_INDEX.MAGE, Level = 8, Position = place + new Vector3(2, 0, 2) });
        var controller = PlayerSide.Controller!;
        walk.Await(() => controller.UITargetStatus.Exists() && PlateOf(friend).Exists());

        // What the options hide is the player's own.
        (friend.CharacterData.GuildNo, friend.CharacterData.TitleIndex, walk.Player.CharacterData.TitleIndex) = (1, 700001, 700001);
        Configuration.ShowMyInfoGuild = Configuration.ShowMyInfoTitle = false;
        walk.Step(2);
        Assert.Equal((true, true, false), (PlateOf(friend)!.m_uiGuildText.IsLive, PlateOf(friend)!.m_TitleName.IsLive, PlateOf(walk.Player)!.m_TitleName.IsLive));
        Configuration.ShowMyInfoGuild = Configuration.ShowMyInfoTitle = true;
        walk.Step(2);
        Assert.True(PlateOf(walk.Player)!.m_TitleName.IsLive);

        controller.ManualTargeting(friend);
        controller.UpdateTopGaugeUI();
        walk.StepSeconds(2);
        var panel = controller.UITargetStatus!;
        var call = UIManager.instance.New<UI_HolyWar_Alarm>();
        walk.Press(panel.m_uiSubMenuButton);
        walk.StepSeconds(0.2);
        walk.Keep("SubMenu");
        call.Close();
        walk.Press(panel.btnGreet);
        Assert.True(panel.m_uiSubMenu.Active);
        // The click lands on the ground where the walk began: it closes the menu but leaves the
        // panel, while the greeting above closed neither.
        walk.Click(place);
        Assert.Equal((false, true), (panel.m_uiSubMenu.Active, panel.IsVisible));
        walk.Press(panel.m_uiSubMenuButton);
        walk.Press("Strength");
        Assert.Same(friend, walk.Await<UI_FriendRequest_Popup>().TargetObject);
        walk.Keep("Strength");

        // Between two targets a call stays where the mouse aims at it.
        call = UIManager.instance.New<UI_HolyWar_Alarm>();
        walk.Step();
        var usual = call.m_Call.Box.Place;
        controller.ClearManualTarget();
        panel.Hide();
        walk.Step();
        Assert.Equal((false, usual), (panel.IsVisible, call.m_Call.Box.Place));
        call.Close();
        Assert.False(UIManager.instance.Get<UI_FriendRequest_Popup>().Exists());

        controller.ManualTargeting(friend);
        controller.UpdateTopGaugeUI();
        walk.Press(panel.m_uiSubMenuButton);
        walk.Press(panel.btnMore!);
        walk.Await(static () => UIManager.instance.PageController.CurrentPage is UIPage_Visit, seconds: 5);
        walk.StepSeconds(1);
        walk.Keep("Details");
    }

    [Fact]
    public void Enemy_players_are_listed_and_their_kills_announced() => Walk.Run(EnemyPlayers);

    private static void EnemyPlayers()
    {
        const int Border = 3001;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20, Map = Border });
        var (place, controller) = (walk.Player.Owner.Position, PlayerSide.Controller!);
        var friend = Join(walk, new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = Border, Position = place + new Vector3(2, 0, 2) });
        var enemy = Join(walk, new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 30, Map = Border, Position = place + new Vector3(-7, 0, 7) });
        var slots = UIManager.instance.TargetingGuide!.m_items;
        walk.Await(() => slots[0].LivingObject == enemy, seconds: 5);
        // The friend was put nearer than the enemy, so an empty second slot shows that he is left
        // out of the list.
        Assert.False(slots[1].LivingObject.Exists());
        var playType = UserDataStorage.BattleInfo.PlayType;
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        walk.Press(slots[0]);
        Assert.Same(enemy, controller.ManualTarget);
        Assert.Equal(BattlePlayType.AutoNormalAttack, playType.Value);
        while (walk.PressPlayType() != BattlePlayType.Manual) { }

        // Picked in the field once more, he is let go: the list knows at once, as in a raid nothing else may tell it.
        Assert.True(slots[0].IsTargeted);
        controller.ManualTargeting(enemy);
        Assert.False(slots[0].IsTargeted);
        walk.Press(slots[0]);

        // Until he is let go he is fought for him who plays by hand, also if that one strikes himself.
        walk.Press(Key.Digit1);
        walk.StepSeconds(1);

        // Two kills are told at once: the banner shows them one after the other, so the second
        // victim's name is awaited further down on the same banner.
        UI_KillIndicator.Show(enemy, friend, killStreak: 2);
        UI_KillIndicator.Show(walk.Player, enemy, killStreak: 1);
        var banner = walk.Await<UI_KillIndicator>(static banner => banner.OpenTweenEnd);
        walk.Keep("Enemy");
        walk.Press(slots[0]);
        Assert.False(controller.ManualTarget.Exists());
        Assert.Equal(BattlePlayType.Manual, playType.Value);
        walk.Await(() => banner.m_VictimNameText.Text == enemy.CharacterData.CharacterNick, seconds: 10);
        walk.Await(() => !banner.Exists(), seconds: 10);

        // A match's result clears it away. What it had still to tell is no news in the next match.
        for (var kill = 0; kill < 3; kill++)
            UI_KillIndicator.Show(enemy, friend, killStreak: 1);
        UIManager.instance.DeleteAll();
        walk.Step();
        // Three kills by the enemy had been told. If they had outlived DeleteAll, the banner would
        // name him as the killer; the name must be the friend's at once.
        UI_KillIndicator.Show(friend, enemy, killStreak: 1);
        Assert.Equal(friend.CharacterData.CharacterNick, UIManager.instance.Get<UI_KillIndicator>()!.m_KillerNameText.Text);
    }

    /// <summary>
    /// Lets another client play on the walk's server and waits until its character has arrived
    /// here. The list is read live, so growth past the old count marks the arrival, and the last
    /// entry is taken for the newcomer; two joining at once could be mixed up. The count also goes
    /// into serial and name, which keeps them apart: Other0, then Other1.
    /// </summary>
    private static CharacterObject Join(Walk walk, GivenCharacter character)
    {
        var others = CharacterManager.instance.NetPlayers;
        var count = others.Count;
        new ThinClient().Play(walk.Server, character with { Serial = $"other{count}", Name = $"Other{count}" });
        walk.Await(() => others.Count > count && !CharacterManager.instance.IsAsyncLoading, seconds: 10);
        return others[^1];
    }

    /// <summary>
    /// Gives null if the actor has no plate at the moment; callers wait for one to appear or take
    /// null as proof that it is gone.
    /// </summary>
    private static UI_GaugeMonster? PlateOf(LivingObject actor) =>
        Array.Find(UIManager.instance.Owner.GetAllBelow<UI_GaugeMonster>(), plate => plate.Actor == actor);

    /// <summary>
    /// A scale of zero marks a number that is not shown. The query is lazy and reads the screen
    /// when it is enumerated; the sign is null if its image has no place in the row.
    /// </summary>
    private static IEnumerable<(string Digits, string? Sign)> ShownNumbers() =>
        from number in UIManager.instance.Owner.GetAllBelow<UI_Damage>()
        where number.Owner.LocalScale.X > 0
        select (DigitsOf(number), IsInRow(number.m_effectSign) ? number.m_effectSign.Sprite!.Name : null);

    /// <summary>
    /// Reads the digits off the sprites: the last character of a sprite's name is the digit, and
    /// images outside the row are left out.
    /// </summary>
    private static string DigitsOf(UI_Damage number) => string.Concat(number.m_numberImages.Where(IsInRow).Select(digit => digit.Sprite!.Name[^1]));

    private static bool IsInRow(Image image) => BHorizontalOffScreenLayoutGroup.IsEnabled(image.Box);
}
