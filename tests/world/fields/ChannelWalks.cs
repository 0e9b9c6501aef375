/*
 * Takes a player through three changes of channel in one long session: by a slot in the list, by a
 * typed number and by the server's offer. After that he changes maps twice, to show that a choice
 * only marked, or an offer not taken up, has no effect later. Each step starts from the state the
 * one before has left, so the steps can't be reordered freely. OpenList, TypeChannel and
 * AwaitChannel do the handling that recurs.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests.World;

public sealed class ChannelWalks
{
    private const int FirstField = 1002, SecondField = 1003, Forge = 4101;

    private static ChannelInformation Channel => UserDataStorage.ChannelInfo.Value;
    private static SourceValue<BattlePlayType> PlayType => UserDataStorage.BattleInfo.PlayType;

    [Fact]
    public void A_player_changes_his_channel_by_the_list_by_its_number_and_at_the_servers_offer() => Walk.Run(ChangeChannel);

    private static void ChangeChannel()
    {
        using var walk = Walk.InField(new() { Level = 12, Map = SecondField, Position = new(-61, 0.4f, -14) });
        using ThinClient friend = new(), stranger = new();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Friend", Map = SecondField });
        stranger.Play(walk.Server, new() { Serial = "stranger", Name = "Stranger", Map = SecondField });
        // The three are the player himself and the two thin clients; the count of one after the
        // change is measured against this.
        walk.Await(() => CharacterManager.instance.CharacterList.Count == 3, seconds: 5);
        friend.Ask<SC_ChatRequest>(new CS_ChatRequest { type = ChatRequestType.FIELD, message = "Come along!" });
        // Both are read before he leaves: the place shows later that the change has not moved him,
        // and the serial names the field where the friend stays behind.
        var (place, friendsField) = (walk.Player.Owner.Position, SceneManager.instance.FieldSerial);
        walk.Press("m_ChannelBuff");
        walk.StepSeconds(3);
        walk.Keep("Buff");
        walk.Press("m_ChannelBuff");

        var list = OpenList(walk);
        // Nothing is marked yet, so there is no channel to enter.
        Assert.False(list.m_BottomEntrance.Interactable);
        walk.Press(list.m_TopBuff);
        walk.Keep("Buffs");
        walk.Press(Key.Escape);
        // Slots count from 0, so index 2 is channel 3.
        walk.Press(list.m_ScrollView.GetSlotByIndexUI<UI_ChannelListSlot>(2)!);
        walk.Keep("List");
        // Set just before the change, so that the check after it can tell that automatic play is
        // carried over into the new channel.
        PlayType.Value = BattlePlayType.Auto;
        walk.Press(list.m_BottomEntrance);
        walk.Await(static () => Channel.CurrentHostDisplayIndex == 3, "channel 3", seconds: 60);
        walk.Step(3);
        Assert.Equal(BattlePlayType.Auto, PlayType.Value);
        PlayType.Value = BattlePlayType.Manual;
        AwaitChannel(walk, 3);
        Assert.Single(CharacterManager.instance.CharacterList);
        Assert.InRange(Vector3.Distance(place, walk.Player.Owner.Position), 0, 1);

        // The two keys make 77, a channel that does not exist, and a message box refuses it.
        TypeChannel(walk, "Key7", "Key7");
        var refusal = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("NoSuchChannel");
        walk.Press(refusal.m_uiButtonOk);
        walk.StepSeconds(0.5);
        // The Backspace takes the 9 away again, which leaves 2.
        TypeChannel(walk, "Key9", "Backspace", "Key2");
        AwaitChannel(walk, 2);

        // The path is saved but no patrol is started. The move that follows must not take the
        // saved path for a patrol under way.
        UserDataStorage.PatrolPathInformation.SetPatrolPath(new(-50, 0, -14), out _);
        UserDataStorage.PatrolPathInformation.SavePatrolPathToFile();
        // Ten minutes on the server's clock bring up the offer. He presses nothing, and the move
        // to channel 1 comes by itself.
        walk.Server.Advance(TimeSpan.FromMinutes(10));
        walk.Await<UI_ChannelMove_Popup>();
        walk.Step(2);
        walk.Keep("Offer");
        AwaitChannel(walk, 1);
        walk.StepSeconds(1);
        Assert.False(FieldManager.instance.IsPatrol(), "He has drawn a patrol once, and was not on it.");

        // What he has only marked in the list has no part in the way to another map.
        walk.Press(OpenList(walk).m_ScrollView.GetSlotByIndexUI<UI_ChannelListSlot>(2)!);
        // He leaves without pressing the entrance button, so the mark on channel 3 must be dropped
        // and he arrives in channel 1.
        SceneManager.instance.GoToNextScene(FirstField, args: null);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == FirstField, "the other field", seconds: 60);
        walk.AwaitField();
        Assert.Equal(1, Channel.CurrentHostDisplayIndex);

        // Nor does the dungeon that a quest offers him have a say in where the next one leads back to, once he has gone to a friend instead.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(Forge);
        walk.Await<UI_DungeonEnter>();
        var number = walk.Server.Run(static world => world.Accounts.FindCharacter("Friend")!.Number);
        UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        SceneManager.instance.FollowUser(1, 0, number, "Friend", SecondField, E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER, 1, friendsField, summon: false);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == SecondField, "the friend's field", seconds: 60);
        walk.AwaitField();
        Assert.False(IndunManager.instance.IsCallByQuestUI);

        // A fight had led him, which is behind him now.
        Assert.Equal(BattlePlayType.Manual, PlayType.Value);
    }

    private static UI_Channel OpenList(Walk walk)
    {
        walk.Press("m_ChannelButton");
        walk.StepSeconds(0.5);
        return walk.Await<UI_Channel>();
    }

    /// <summary>
    /// The last key also names the kept picture, so two calls that end on the same key would share
    /// a name.
    /// </summary>
    private static void TypeChannel(Walk walk, params string[] keys)
    {
        OpenList(walk);
        walk.Press("UI_Channel/Input");
        foreach (var key in keys)
            walk.Press(key);
        walk.Keep($"Typed{keys[^1]}");
        walk.Press("m_InputResult");
    }

    /// <summary>
    /// The displayed number changes before the field is ready to play in, hence the second wait.
    /// </summary>
    private static void AwaitChannel(Walk walk, int number)
    {
        walk.Await(() => Channel.CurrentHostDisplayIndex == number, $"channel {number}", seconds: 60);
        walk.AwaitField();
    }
}
