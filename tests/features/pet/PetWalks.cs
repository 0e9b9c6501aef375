using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Pets by the player's own clicks.</summary>
public sealed class PetWalks
{
    private const int Wolf = 640103, Bat = 640203, Bunny = 640506;

    private static GivenCharacter Keeper => new()
    {
        Level = 10,
        Gold = 100_000,
        Rewards = [.. new[] { (Wolf, 1), (Bat, 1), (Wolf + 3, 1) }.Select(static item => Reward.Of(E_REWARD_TYPE.ITEM, item.Item2, item.Item1))],
    };

    [Fact]
    public void Pets_follow_their_owners_and_play() => Walk.Run(PetFollowing);

    private static void PetFollowing()
    {
        using var walk = Walk.InField(Keeper);
        using var other = new ThinClient();
        other.Play(walk.Server, Keeper with { Serial = "other", Name = "Arin", Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, Bunny)] });
        var (number, bunny) = walk.Server.Run(static world => (world.Accounts.FindCharacter("Arin")!.Number, world.Accounts.FindCharacter("Arin")!.State<Bag>().StackOf(Bunny).itemSerial));
        other.Ask<SC_CharacterPetWalkIngSet>(new CS_CharacterPetWalkIngSet { charNo = number, petPreset = new() { snArr = [bunny], visible = [1] } });
        walk.Await(() => CharacterManager.instance.GetCharacterObject(number) is var arin && arin.Exists() && arin.PetObject.Exists(), "the other player's pet");

        var (me, hero) = (CharacterManager.instance.GetSelectedCharacterObjectData()!, CharacterManager.instance.Player!);
        PacketFlow_Item.CS_CharacterPetWalkIngSet(me, Held(Wolf), equip: true);
        walk.Await(() => hero.PetObject.Exists(), "the pet");
        walk.StepSeconds(1);
        walk.Keep("Beside");
        Assert.True(Away() < 2);

        walk.Hold(Key.W, () =>
        {
            walk.StepSeconds(1.5);
            Assert.Equal(AnimState.Move, hero.PetObject!.AnimState);
            walk.Keep("Running");
            walk.StepSeconds(1);
        });
        Assert.True(Away() < 6, $"{Away()} m away");
        walk.StepSeconds(2);
        Assert.True(Away() < 2.5f, $"{Away()} m away");
        Assert.Equal(AnimState.Idle, hero.PetObject!.AnimState);
        walk.Await(() => hero.PetObject!.AnimState == AnimState.EmotionRandom01, "its play", seconds: 9);
        walk.StepSeconds(0.7);
        walk.Keep("Playing");

        // Another pet takes its place, and a hidden one is gone.
        PacketFlow_Item.CS_CharacterPetWalkIngSet(me, Held(Bat), equip: true);
        walk.Await(() => hero.PetObject.Exists() && hero.PetObject.PetIndex == Bat, "the other pet");
        walk.StepSeconds(1);
        walk.Keep("Bat");

        float Away() => Vector3.Distance(hero.Owner.Position, hero.PetObject!.Owner.Position);
    }

    private static InvenItemClient Held(int index) => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.Single(item => item.itemData.Index == index);
}
