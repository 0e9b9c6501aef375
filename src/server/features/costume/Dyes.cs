/*
 * Holds a dye's result apart from the character's form until the player accepts it. Use picks a
 * colour row for the item and stores it in the character's LastDye, Tell sends that pending colour
 * after the use and again after a reconnect, and Keep copies it into the form and empties it. A
 * pending colour lasts until it is kept or the next dye overwrites it.
 */
namespace Server;

/// <summary>Using a dye draws a colour, or for the skin chooses one. It becomes the character's own only when the player keeps it.</summary>
internal sealed class Dyes : Feature
{
    protected override void Register()
    {
        On<CS_CharacterColorDye>(Keep);
        World.Get<ItemUses>().Effects[E_ITEM_SUB_TYPE.USE_COLOR_DYE] = Use;
        When<ItemUsed>(used =>
        {
            if (used.Item.SubType == E_ITEM_SUB_TYPE.USE_COLOR_DYE)
                Tell(used.Player);
        });

        // The dye is paid for.
        When<Reconnected>(back => Tell(back.Player));
    }

    private static void Keep(Player player, CS_CharacterColorDye request)
    {
        var (character, last) = (player.Character, player.Character.State<LastDye>());
        // Nothing is pending when no dye was used or its colour is already kept, so one use
        // changes the form once at most.
        if (last.Color is not { } color)
        {
            player.Refuse<SC_CharacterColorDye>(E_RESULT.FAILED_NOT_EXIST);
            return;
        }

        (character.Profile.Form[(int)last.Form], last.Color) = (color, null);
        player.Send(new SC_CharacterColorDye { eResult = E_RESULT.SUCCESSED, pForm = character.Profile.Form });
        player.Actor?.Host.Broadcast(new SC_CharacterForm { charNo = character.Number, pForm = character.Profile.Form }, except: player.Actor);
    }

    private E_RESULT Use(Player player, ItemRawData item, CS_FieldUseItem request)
    {
        var character = player.Character;
        var colors = CharacterCustomizeColorDyeData.OfClass(Tables.Rows<CharacterCustomizeColorDyeData>().Where(row => row.Index == item.Index), Tables.LineUpOf(character));
        // The first row decides for the list: skin rows let the player name a ColorIndex in
        // request.option, other rows are drawn with equal weight.
        var chosen = colors is [{ Type: E_CHARACTER_FORM.SKIN_COLOR }, ..] ? colors.Find(row => row.ColorIndex == request.option) : World.Random.Draw(colors, _ => 1);
        if (chosen is null)
            return E_RESULT.FAILED_WRONG_INPUT1;

        var last = character.State<LastDye>();
        (last.Form, last.Color) = (chosen.Type, (ushort)chosen.ColorIndex);
        return E_RESULT.SUCCESSED;
    }

    private static void Tell(Player player)
    {
        var character = player.Character;
        if (character.State<LastDye>() is { Color: { } color, Form: var form })
            player.Send(new SC_CharacterCachedColorDye { eResult = E_RESULT.SUCCESSED, charNo = character.Number, form = form, colorIndex = color });
    }

    private sealed class LastDye
    {
        public E_CHARACTER_FORM Form { get; set; }

        /// <summary>Null once it is kept.</summary>
        public ushort? Color { get; set; }
    }
}
