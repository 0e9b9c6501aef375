/*
 * Stores each character's choice of tier icon and copies it into the records that describe him to
 * others. Change writes the choice and sends a notice; the fillers read it through ShownBy
 * whenever a record is built, so later records agree with that notice.
 */
namespace Server;

/// <summary>Which of his two tiers a character shows to others.</summary>
internal sealed class TierIcons : Feature
{
    protected override void Register()
    {
        On<CS_ChangeTierIconShowType>(Change);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.tierIconShowType = ShownBy(character));
        Fills((Character character, ref FieldCharacter record) => record.tierIconShowType = ShownBy(character));
        Fills((Character character, ref PublicCharacter record) => record.tierIconShowType = ShownBy(character));
        Fills((Character character, ref CharacterInfoSummary record) => record.tierIconShowType = ShownBy(character));
        Fills((Character character, ref ChatSender sender) => sender.tierIconShowType = ShownBy(character));
    }

    /// <summary>
    /// A Choice that was never changed holds the enum's zero value.
    /// </summary>
    private static E_TIER_ICON_SHOW_TYPE ShownBy(Character character) => character.State<Choice>().Type;

    private static void Change(Player player, CS_ChangeTierIconShowType request)
    {
        // MAX is the bound and not a choice itself; such a request is dropped without a reply.
        if (request.tierIconShowType >= E_TIER_ICON_SHOW_TYPE.MAX)
            return;

        player.Character.State<Choice>().Type = request.tierIconShowType;
        var notice = new SC_ChangeTierIconShowType { charNo = player.Character.Number, tierIconShowType = request.tierIconShowType };
        // With an actor the notice goes through its host; otherwise only the player himself hears
        // of it.
        if (player.Actor is { } actor)
            actor.Host.Broadcast(notice);
        else
            player.Send(notice);
    }

    private sealed class Choice
    {
        public E_TIER_ICON_SHOW_TYPE Type { get; set; }
    }
}
