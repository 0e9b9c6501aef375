public partial class CharacterManager
{
    /// <summary>Models of this kind of character come later than the character itself.</summary>
    public static bool IsUseAsyncLoadCharacter(CharacterTypes characterType) => characterType == CharacterTypes.NetPlayer;
}
