/*
 * Asks the server to apply a drawn colour, and takes in what it says of colours. A colour that was
 * only drawn goes to the listeners of On_SC_CharacterCachedColorDye and is not stored here. The
 * reply to the request releases the lock taken on sending, then either stores and shows the new
 * colours or puts the stored ones back on the preview figure. StoreColors writes data only, while
 * Dye writes a figure's data and then its looks.
 */
using Engine;

// The colours of hair, skin and eyes.
public static partial class PacketFlow
{
    /// <summary>
    /// The only forms that StoreColors copies; whatever else a message's array holds is left out.
    /// </summary>
    private static readonly E_CHARACTER_FORM[] DyedForms = [E_CHARACTER_FORM.HAIR_COLOR, E_CHARACTER_FORM.SKIN_COLOR, E_CHARACTER_FORM.EYE_COLOR];

    public static XAction<SC_CharacterCachedColorDye> On_SC_CharacterCachedColorDye { get; } = new();

    public static void Send_CS_CharacterColorDye() => LockAndSend(new CS_CharacterColorDye());

    public static void Recv_SC_CharacterColorDye(SC_CharacterColorDye reply)
    {
        // Comes before the result is looked at, so that a refusal releases the lock too.
        PacketLock<CS_CharacterColorDye>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            // The selected character's data is written on its own, so the colours are kept even
            // when there is no figure for Dye to work on.
            StoreColors(CharacterManager.instance.GetSelectedCharacterObjectData(), reply.pForm);
            Dye(CharacterManager.instance.Player, reply.pForm);
            return;
        }

        // The dye screen has left its colour on the figure beside the bag.
        Dye(UIPage_Inventory.FieldPreviewCharacterObject, CharacterManager.instance.GetSelectedCharacterObjectData()?.GetForms());
        UI_BMessageBox.Show(TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE), ErrorMessageTable.instance.GetDescription(reply.eResult));
    }

    public static void Recv_SC_CharacterCachedColorDye(SC_CharacterCachedColorDye notice) => On_SC_CharacterCachedColorDye.DoEach(notice);

    public static void Recv_SC_CharacterForm(SC_CharacterForm notice) => Dye(CharacterManager.instance.GetCharacterObject(notice.charNo), notice.pForm);

    private static void StoreColors(CharacterObjectData? data, ushort[] forms)
    {
        // The forms are positions in the array, so it must reach as far as the highest of the
        // three.
        foreach (var form in DyedForms)
            data?.SetForm(form, forms[(int)form]);
    }

    private static void Dye(CharacterObject? character, ushort[]? forms)
    {
        if (!character.Exists() || forms is null)
            return;

        StoreColors(character.CharacterData, forms);
        var looks = character.Appearance.CharacterData;
        // Reads the character's data, so the colours must have been stored there before.
        looks.PartNameInfo.UpdateData(character.CharacterData);
        looks.SetHairColor(forms[(int)E_CHARACTER_FORM.HAIR_COLOR]);
        looks.SetSkinColor(forms[(int)E_CHARACTER_FORM.SKIN_COLOR], forceUpdate: true);
        looks.SetEyeColor(forms[(int)E_CHARACTER_FORM.EYE_COLOR], forceUpdate: true);
    }
}
