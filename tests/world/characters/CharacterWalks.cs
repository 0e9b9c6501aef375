/*
 * Checks how the client dresses, loads and reckons up characters, in six scenarios that each open
 * their own Walk. Show makes preview figures on the spot, while Meet brings in a second client and
 * waits for its player's model. Gear changes are mostly built by Wearing, PutOn and PutOnWings and
 * handed straight to CharacterManager, as if the server had sent them. ShownParts and StarsOf then
 * read the scene below the character, so the checks see what is displayed and not what is stored.
 * Other players load over several frames, so their changes need a wait before the check.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using EquipSlot = E_CHARACTER_EQUIP_SLOT;

namespace Tests;

/// <summary>The looks and stats of characters, played against the real server.</summary>
public class CharacterWalks
{
    /// <summary>
    /// Item numbers, except QuestBuff, which is looked up as StateData. CrimsonWings goes into a
    /// costume slot, the other wings into the equipment.
    /// </summary>
    private const int BetterWeapon = 110120, BetterTop = 110121, BetterHelmet = 110127, GuardiansBetterTop = 110421, Wings = 110081, StarryWings = 700101, CrimsonWings = 731081, QuestBuff = 740101;
    private static readonly Vector3 Square = new(0, 0.3f, -38);

    [Fact]
    public void Every_class_stands_dressed_in_both_of_its_sets() => Walk.Run(Wardrobe);

    [Fact]
    public void Client_and_server_sum_the_same_stats_and_a_level_up_is_shown() => Walk.Run(LevelUp);

    [Fact]
    public void Another_player_shows_what_he_wears() => Walk.Run(OtherPlayersGear);

    [Fact]
    public void A_load_that_finds_no_templates_or_is_overtaken_leaves_nothing_behind() => Walk.Run(BrokenLoads);

    [Fact]
    public void A_transformation_waits_for_its_body_also_when_that_was_destroyed() => Walk.Run(Transformation);

    [Fact]
    public void Who_comes_back_after_a_lost_line_sees_nobody_who_has_gone() => Walk.Run(LostLine);

    private static void Wardrobe()
    {
        using var walk = Walk.InField(new() { Position = Square });
        var spans = new HashSet<float>();
        // Takes the classes that have no preceding one. Their place in the row sets the offset:
        // place 0 stands at x -4.2, place 1 at -2.5.
        foreach (var (place, record) in CharacterDataTable.instance.GetAll().Where(record => record.PrecedeCharacterIndex == 0).Index())
        {
            var plain = Show(walk, Newcomer(record.Index), new(place * 1.7f - 4.2f, 0, -1.6f));
            // The seven are face, hair, weapon, top, bottoms, gloves and shoes.
            Assert.Equal(7, ShownParts(plain).Count);

            var data = Newcomer(record.Index);
            // The item number is the class's first weapon plus 10 plus the slot's enum value, so
            // this relies on the item table keeping the order of the slots.
            foreach (var slot in (EquipSlot[])[EquipSlot.WEAPON, EquipSlot.TOP, EquipSlot.BOTTOMS, EquipSlot.GLOVES, EquipSlot.SHOES, EquipSlot.HEAD])
                data.Equipments.Items.Equip(slot, InvenItemClient.Create((uint)(record.RefItemIndexWeapon + 10 + (int)slot), serial: 1));
            data.Equipments.Items.Equip(EquipSlot.WING, InvenItemClient.Create(Wings, serial: 1));
            // Helmet and wings are shown only by these flags, which the count of eight below
            // needs.
            data.Equipments.Items.IsHeadVisible = data.Equipments.Items.IsWingVisible = true;
            var fine = Show(walk, data, new(place * 2.1f - 5.2f, 0, 1.6f));
            // The helmet takes the place of the hair and the wings come on top: 7 - 1 + 1 + 1 = 8.
            Assert.Equal(8, ShownParts(fine).Count);
            Assert.DoesNotContain(record.PrefabHair, ShownParts(fine));
            spans.Add(fine.Owner.GetBelow<ScaleList>()!.Owner.LocalScale.X);
        }
        // Equal scales fall together in the set, so a count of 1 would mean that all classes wear
        // their wings at the same size.
        Assert.NotEqual(1, spans.Count);

        // The figure in the bag is dressed while it is hidden.
        var figure = Show(walk, Newcomer((int)E_CHARACTER_INDEX.WARRIOR), new(0, 0, 3));
        // The figure must be hidden before the wings are put on and shown only after the update;
        // otherwise the case isn't tested.
        figure.Owner.Active = false;
        var gear = figure.CharacterData.Equipments.Items;
        gear.Equip(EquipSlot.WING, InvenItemClient.Create(StarryWings, serial: 1));
        gear.IsWingVisible = true;
        CharacterManager.instance.UpdateCharacterParts(figure, isPreview: true);
        figure.Owner.Active = true;
        walk.StepSeconds(1);
        walk.Keep("Classes");
        Assert.Equal(2, StarsOf(figure));
    }

    /// <summary>What a new character of the class will be.</summary>
    private static CharacterObjectData Newcomer(int characterIndex)
    {
        var data = new CharacterObjectData();
        data.SetTableData(CharacterDataTable.instance.GetItemFromPool(characterIndex));
        data.SetCharacterStatusData(CharacterStatusDataTable.instance.GetItem(characterIndex, 1), showLevelupNow: false);
        return data;
    }

    private static void LevelUp()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 4, Position = Square });
        var data = walk.Player.CharacterData;
        AssertOwnSumIsTheServers(data);
        // Kept from level 4, to compare with once level 5 has arrived.
        var attack = data.TotalAttack;

        // At once: its effect has to wait behind the loads of the arrival.
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players.Single().Character, 5));
        walk.Await(() => data.Level == 5, seconds: 5);
        walk.StepSeconds(0.6);
        // The new level is in the data already while its effect is still waiting, so the two must
        // not be taken for one event.
        Assert.True(CharacterManager.instance.PendingLevelUpEffect);
        walk.Keep("Effect");
        walk.Await(() => !CharacterManager.instance.PendingLevelUpEffect, seconds: 5);
        AssertOwnSumIsTheServers(data);
        Assert.True(data.TotalAttack > attack);

        // The window of the first level-up has to be gone, or the wait below would find that one.
        walk.Await(() => !walk.Sees("UI_StatusGrowth"), "the end of earlier news");
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players.Single().Character, 7));
        walk.Await<UI_StatusGrowth>();
        Assert.EndsWith("+4", walk.Await<UI_LevelupReward>().m_TextBox.Text, StringComparison.Ordinal);
        walk.Await(() => !CharacterManager.instance.PendingLevelUpEffect, seconds: 5);

        // Totals lose their fraction towards zero: 1234.9 becomes 1234 and -3.7 becomes -3, where
        // rounding down would give -4. The single entry of statArr is read back as Attack.
        data.SetServerStatus(new() { statArr = [777], totalAttackPoint = 1234.9f, totalDefencePoint = -3.7f });
        data.CalcStatusCurrent();
        Assert.Equal((777, 1234, -3), (data.StatusCurrent.GetValue(StatusData.StatusTypes.Attack), data.TotalAttack, data.TotalDefence));

        // With no effect to play, the pending flag still has to clear, here within a second.
        data.Record!.LevelupEffect = "";
        CharacterManager.instance.ShowLevelUpEffect(walk.Player, 6, [], checkQuestEvent: false);
        walk.Await(() => !CharacterManager.instance.PendingLevelUpEffect, "the end of a level-up without an effect", seconds: 1);
    }

    private static void OtherPlayersGear()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Position = Square });
        using var client = new ThinClient();

        // Who comes while the game saves power is seen in his own gear, too, and it glitters as soon as the player is back.
        GameApp.instance.PowerManager.SetIdle();
        var other = Meet(walk, client);
        Assert.Contains("Warrior_Weapon_01", ShownParts(other));
        walk.Keep("Starting");

        // The second change arrives while the first is loading.
        CharacterManager.instance.OnSC_CharacterEquipSetHost(Wearing(other, BetterTop));
        walk.Step();
        CharacterManager.instance.OnSC_CharacterEquipSetHost(Wearing(other, BetterWeapon, BetterTop, BetterHelmet, StarryWings));
        // Both conditions are needed: a load may have ended without the wings, and the wings must
        // not count before the load is over.
        walk.Await(() => !other.m_loadStart && ShownParts(other).Contains("Wing_Night"), seconds: 5);
        GameApp.instance.PowerManager.Reset();
        walk.StepSeconds(0.5);
        // The names stand in sorted order because ShownParts sorts them. There is no hair, as the
        // helmet replaces it.
        Assert.Equal(
            ["Man_Face_02", "Warrior_Bottoms_01", "Warrior_Gloves_01", "Warrior_Head_02", "Warrior_Shoes_01", "Warrior_Top_02", "Warrior_Weapon_02", "Wing_Night"],
            ShownParts(other));
        Assert.Equal(2, StarsOf(other));

        // The options hide them at once.
        var options = walk.OpenOptions();
        // The page is searched for among inactive objects too, since it need not be the one on
        // display.
        var game = options.Owner.GetBelow<UI_ConfigurationGame>(inactiveToo: true)!;
        game.OnClick_ViewOtherUserWing();
        Assert.DoesNotContain("Wing_Night", ShownParts(other));
        // The effects are dropped and renewed while the wings are hidden, and have to be back once
        // the wings are.
        other.UnloadEquipEffects();
        other.UpdateEquipEffect();
        game.OnClick_ViewOtherUserWing();
        Assert.Contains("Wing_Night", ShownParts(other));
        options.Close();
        walk.StepSeconds(0.3);
        Assert.Equal(2, StarsOf(other));

        PutOn(walk.Player.CharacterData, EquipSlot.TOP, GuardiansBetterTop);
        // No step lies between the change and this check, so the own player's new part has to
        // appear at once.
        Assert.Contains("Guardian_Top_02", ShownParts(walk.Player));
        walk.StepSeconds(0.6);
        walk.Keep("Better");

        // A costume hides the wings for so long that the pool gives them up.
        PutOnWings(other, CrimsonWings);
        walk.StepSeconds(2);
        // Emptying the pool forces the hidden wings to be loaded afresh instead of taken back from
        // it.
        CharacterManager.instance.PartsPool.Clear();
        // Costume 0 stands for none, which brings the equipped starry wings back.
        PutOnWings(other, 0);
        walk.StepSeconds(2);
        Assert.Equal(2, StarsOf(other));

        // He comes into sight as a dead man, and stands up.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!, world.Players[1].Actor!, uint.MaxValue, isShown: false));
        walk.Await(other.IsDie, seconds: 1);
        CharacterManager.instance.UnloadCharacterAsync(other);
        CharacterManager.instance.LoadCharacterAsync(other);
        // Long enough for the whole load to finish while he is dead, so the effects have to come
        // from standing up.
        walk.StepSeconds(6);
        walk.Server.Run(static world => world.Get<Revival>().StandUp(world.Players[1].Actor!, ResurrectPos.CURR_POS, ResurrectCostType.NONE));
        walk.StepSeconds(1);
        Assert.Equal((false, 2), (other.IsDie(), StarsOf(other)));

        // A message without items takes everything off, and he is back to the seven parts he
        // started with, hair included.
        CharacterManager.instance.OnSC_CharacterEquipSetHost(Wearing(other));
        walk.StepSeconds(3);
        Assert.Equal(7, ShownParts(other).Count);
        Assert.Equal(0, StarsOf(other));
        Assert.Contains("Man_Hair_01", ShownParts(other));
        // All parts of the player's model have to share one and the same surface.
        Assert.Single(walk.Player.Owner.GetAllBelow<ModelVisual>().Select(visual => visual.Surface).Distinct());
    }

    private static void LostLine()
    {
        using var walk = Walk.InField(new() { Position = new(0, 1, -14) }, WalkSetup.Unseen);
        using var client = new ThinClient();
        var other = Meet(walk, client);
        var weak = other.CharacterData.TotalAttack;
        var strong = walk.Server.Run(static world =>
        {
            var actor = world.Players[1].Actor!;
            // Doubling every amount gives a strength that can't be mistaken for the old one; the
            // reload then makes it count.
            actor.Character.State<CheatedStats>().Amounts = [.. actor.Status.statArr.Select(static amount => amount * 2)];
            Equipment.ReloadActor(actor.Player);
            // The cast drops the fraction just as the client does, so the two whole numbers can be
            // compared.
            return (int)actor.Status.totalAttackPoint;
        });
        // Were they equal, the wait below would pass without any news from the server.
        Assert.NotEqual(weak, strong);
        walk.Await(() => other.CharacterData.TotalAttack == strong, "his new strength", seconds: 1);

        walk.Await(static () => MonsterManager.instance.MonstersByFieldObjectID.Values.Any(static monster => monster.ActorID != 0 && !monster.IsDie()), "a monster");
        var prey = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.ActorID != 0 && !monster.IsDie());
        var id = prey.ActorID;
        walk.Server.Run(world =>
        {
            world.Get<LastingBuffs>().Give(world.Players[0].Actor!, world.Tables.Find<StateData>(QuestBuff)!);
            // The line is closed before the monster and the other player are taken away, so the
            // client can't hear of either and has to find out on its return.
            world.Players[0].Connection.Close();
            var monster = (Monster)world.Players[1].Actor!.Host.Find(id)!;
            monster.Zone.Withdraw(monster);
            world.Get<Hosts>().Expel(world.Players[1]);
        });
        // The loss must be seen first, because the connected state from before it would satisfy
        // the next wait at once.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        walk.Await(() => !other.Exists() && (!prey.Exists() || prey.IsDie()), "their end", seconds: 2);
        // The clean-up must spare the monsters that are still there.
        Assert.Contains(MonsterManager.instance.MonstersByFieldObjectID.Values, static monster => monster.ActorID != 0 && !monster.IsDie());

        // His buff still counts, also once a screen has the stats added up anew.
        var data = walk.Player.CharacterData;
        // Adding up anew would lose a buff that had only been written into the current sums.
        data.CalcStatusCurrent();
        Assert.Equal(0.3f, data.StatusCurrent.GetValue(StatusData.StatusTypes.DailyRepeatQuestExpRate));

        // And he can still leave the camp that he stands in.
        Assert.True(walk.Player.IsInCamp);
        walk.Player.Controllers.BController.API_SetPosition(new(0, 0.5f, 6));
        walk.Await(() => !walk.Player.IsInCamp, "the open field", seconds: 1);
    }

    private static void BrokenLoads()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Position = Square }, WalkSetup.Unseen);
        using var client = new ThinClient();
        var other = Meet(walk, client, (E_CHARACTER_INDEX)AwakeningTests.FirstGrade);
        // The look on arrival, which the later loads in this scenario are measured against.
        var dressed = ShownParts(other);

        other.ReturnCharacterParts();
        other.AsyncCreateCharacterObject();
        // This return overtakes the load begun one line before, which then must not put any part
        // on him when it ends.
        other.ReturnCharacterParts();
        walk.StepSeconds(2);
        Assert.Empty(ShownParts(other));

        // Out of sight he shows no effects either, also if he revives there.
        var axe = InvenItemClient.Create(GrowthStock.SunAxe, serial: 1)!;
        axe.enchant_level = 7;
        other.CharacterData.Equipments.Items.Equip(EquipSlot.WEAPON, axe);
        other.UpdateEquipEffect();
        walk.StepSeconds(1);
        Assert.Empty(other.Owner.GetAllBelow<Effect>());

        other.AsyncCreateCharacterObject();
        walk.Await(() => other.m_enabledParts, seconds: 5);
        Assert.Equal(dressed, ShownParts(other));

        // A preset changes several things at once, also in the last frame of a load.
        var characters = CharacterManager.instance;
        characters.OnSC_CharacterEquipSetHost(Wearing(other, BetterWeapon));
        // The wait ends in the first frame in which both hold, so the next messages arrive right
        // at the end of the load.
        walk.Await(() => other.m_enabledParts && !other.m_loadStart, seconds: 5);
        characters.OnSC_CharacterEquipSetHost(Wearing(other, BetterWeapon, BetterTop));
        // Two messages come in one frame and the last one counts: he has to look as on arrival,
        // without the better weapon or top.
        characters.OnSC_CharacterEquipSetHost(Wearing(other));
        walk.StepSeconds(3);
        Assert.Equal(dressed, ShownParts(other));

        // Who leaves during his load takes nobody's place, unless he comes back before its end.
        characters.UnloadCharacterAsync(other);
        foreach (var comesBack in (bool[])[false, true])
        {
            characters.LoadCharacterAsync(other);
            walk.Await(() => other.m_loadStart, seconds: 1);
            characters.UnloadCharacterAsync(other);
            // A change of gear for someone out of sight must not bring him back by itself.
            characters.OnSC_CharacterEquipSetHost(Wearing(other, BetterTop));
            if (comesBack)
                characters.LoadCharacterAsync(other);
            walk.StepSeconds(3);
            // Expected are (false, 0) for the one who stays away and (true, 1) for the one who
            // returns: a broken-off load may not keep its place in the count.
            Assert.Equal((comesBack, comesBack ? 1 : 0), (other.m_enabledParts, characters.AsyncLoadedCharacterCount));
        }

        // The message has to be announced before the load that causes it.
        walk.Expect("the character has no model");
        var lost = new SceneObject("Lost").Add<CharacterObject>();
        lost.CharacterData.SetTableData(new() { PrefabFileName = "Nobody" });
        var ends = 0;
        lost.OnCharacterLoadEnd.Add(_ => ends++);
        lost.AsyncCreateCharacterObject();
        // A load that fails must still report its end, or whoever waits for it would hang.
        walk.Await(() => ends == 1 && !lost.m_loadStart, seconds: 2);
    }

    private static void Transformation()
    {
        using var walk = Walk.InField(new() { Position = Square }, WalkSetup.Unseen);
        var player = walk.Player;
        var frame = player.Appearance.CharacterData.PartGameObjectInfo!;
        var capsule = player.Owner.Get<CapsuleCollider>()!;
        var height = capsule.Height;

        // The second round shows that nothing left over from the first, neither body nor routine,
        // stops a new start.
        for (var round = 0; round < 2; round++)
        {
            // Takes away the body, in round two the one made in round one, so that the start below
            // finds none.
            player.DestroyAwakenTransformObject();
            player.AwakenTransformStart();
            walk.Step(2);
            // As long as there is no body, the capsule keeps the player's own height.
            Assert.Equal(height, capsule.Height);

            // The test supplies the body itself, inactive and 3 high; the waiting routine has to
            // notice it and take over that height within two steps.
            frame.AwakenTransformBaseObject = new("Body", player.Owner) { Active = false };
            frame.AwakenTransformBaseObject.Add<CapsuleCollider>().Height = 3;
            walk.Step(2);
            Assert.Equal(3, capsule.Height);
            player.AwakenTransformEnd();
            // The end restores the old height at once, without a step.
            Assert.Equal(height, capsule.Height);

            // This routine is over before its handle is stored, which must not block the next round.
            player.AwakenTransformStart();
            // The body exists by now, so the start takes effect before it returns.
            Assert.Equal(3, capsule.Height);
            player.AwakenTransformEnd();
        }
    }

    /// <summary>
    /// Adds up the stats anew into a collection of its own and compares them with those held in the
    /// data, one by one in the same order, then the two totals.
    /// </summary>
    internal static void AssertOwnSumIsTheServers(CharacterObjectData data)
    {
        StatusCollection own = [];
        data.CalcStatus(own, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
        // Without gear the comparison would say little about how equipment is added up.
        Assert.NotEmpty(data.Equipments.GetAllEquippedItems());
        Assert.Equal(data.StatusValue, own.List.Select(stat => stat.Value_Total));
        Assert.Equal((data.TotalAttack, data.TotalDefence), (own.GetTotalAttack(data.GetCurrentSkillLevelDatas()), own.GetTotalDefence()));
    }

    /// <summary>
    /// Places a preview figure relative to the player, facing -Z. Wardrobe counts its parts right
    /// after the call, so they have to be there on return.
    /// </summary>
    private static CharacterObject Show(Walk walk, CharacterObjectData data, Vector3 offset)
    {
        var character = CharacterManager.instance.CreateCharacter(data, CharacterTypes.Preview, highQualityModel: true, loadPartyObj: false)!;
        character.Owner.Position = walk.Player.Owner.Position + offset;
        character.Owner.LookAlong(-Vector3.UnitZ);
        return character;
    }

    /// <summary>
    /// Returns the first net player once any has his parts, so it counts on there being just one
    /// other. The caller owns the client and disposes of it.
    /// </summary>
    private static CharacterObject Meet(Walk walk, ThinClient client, E_CHARACTER_INDEX characterClass = E_CHARACTER_INDEX.WARRIOR)
    {
        client.Play(walk.Server, new() { Serial = "other", Name = "Other", Class = characterClass, Position = Square + new Vector3(2, 0, 0) });
        walk.Await(() => CharacterManager.instance.NetPlayers.Any(other => other.m_enabledParts), "the other player's model", seconds: 10);
        walk.StepSeconds(0.3);
        return CharacterManager.instance.NetPlayers[0];
    }

    private static void PutOn(CharacterObjectData own, EquipSlot slot, uint item)
    {
        var preset = own.Equipments.Items.CreateEquipPreset();
        // The preset names the item only by its serial, so the inventory must hold an item with
        // the same 999 before the message is handled.
        preset.snArr[(int)slot] = 999;
        UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()
            .AddOrUpdate(new InvenItem { itemSerial = 999, ownerCharNo = own.CharacterNumber, dwItemIndex = item, wStackCnt = 1, nLv = 1 }, isInit: true);
        CharacterManager.instance.OnSC_CharacterEquipSet(new() { charNo = own.CharacterNumber, equipPreset = preset, statusData = new() { statArr = [] } });
    }

    /// <summary>
    /// Describes the whole outfit and not a change: slots without an item stay null, so a piece
    /// left out is taken off. The slot comes from the item's subtype, so of two items for one slot
    /// the later wins.
    /// </summary>
    private static SC_CharacterEquipSetHost Wearing(CharacterObject character, params int[] items)
    {
        var worn = new InvenItem[(int)EquipSlot.MAX];
        foreach (var index in items)
            worn[(int)ItemDataTable.SubTypeToCharacterEquipSlots(ItemDataTable.instance.GetItemFromPool(index).SubType)![0]] = new() { dwItemIndex = (uint)index, nLv = 1 };
        return new() { charNo = character.CharacterData.CharacterNumber, isVisibleHead = true, isVisibleWing = true, invenItemArr = worn };
    }

    private static void PutOnWings(CharacterObject character, uint costume)
    {
        // Fills the wing slot alone but marks every slot visible, so a costume there covers the
        // equipped wings.
        var worn = new InvenItem[(int)E_CHARACTER_COSTUME_SLOT.MAX];
        worn[(int)E_CHARACTER_COSTUME_SLOT.WING] = new() { dwItemIndex = costume };
        CharacterManager.instance.OnSC_CharacterCostumeSetHost(new()
        {
            charNo = character.CharacterData.CharacterNumber,
            visible = [.. worn.Select(static _ => true)],
            invenItemArr = worn,
        });
    }

    private static int StarsOf(CharacterObject character) =>
        character.Owner.GetAllBelow<Effect>().Count(static effect => effect.Owner.Name.StartsWith("FX_WingStars", StringComparison.Ordinal));

    /// <summary>
    /// Cuts the copy suffix so that the names match those of the prefabs, and sorts them so that
    /// two lists can be compared whatever the order in the scene.
    /// </summary>
    private static List<string> ShownParts(CharacterObject character) =>
        [.. character.Owner.GetAllBelow<ModelVisual>().Where(visual => visual.IsLive).Select(visual => visual.Owner.Name.Replace(SceneObject.CopySuffix, "")).Order()];
}
