namespace Server;

/// <summary>Anybody may look at anybody's character, also while that one is offline.</summary>
internal sealed class Visits : Feature
{
    protected override void Register() => On<CS_CharacterPublicInfo>(Show);

    /// <summary>Features add what they keep of it with a filler.</summary>
    public PublicCharacter ProfileOf(Character character) => World.Fill(character, new PublicCharacter
    {
        charNo = character.Number,
        charIndex = (uint)character.Class,
        charNick = character.Name,
        form = character.Profile.Form,
        lv = character.Level,
        statusPreset = World.Get<Stats>().Of(character),
        characterPreset = World.Fill(character, new Share.CharacterPreset()),
    });

    private void Show(Player player, CS_CharacterPublicInfo request)
    {
        if (World.Accounts.FindCharacter(request.charNo) is { } character)
            player.Send(new SC_CharacterPublicInfo { result = E_RESULT.SUCCESSED, targetUserNo = character.User.Number, publicCharacter = ProfileOf(character) });
        else
            player.Refuse<SC_CharacterPublicInfo>(E_RESULT.FAILED_NOT_EXIST_CHARACTER);
    }
}
