/// <summary>The folders of the templates that characters are made of.</summary>
public static class CharacterPaths
{
    public const string Characters = "Character/Prefab/";
    public const string Avatars = "Character/Prefab/Avatar/";
    public const string Wings = "Character_Wing/Prefab/";
    public const string SingleCostumes = "Character_Costume/Costume_Single/Prefab/";
    public const string WingCostumes = "Character_Costume/Costume_Single/Prefab/Common/";
    public const string SetCostumes = "Character_Costume/Costume_Set/Prefab/";
    public const string Transformations = "Character_Transform/Prefab/";

    /// <summary>Ends the name of the skeleton on which a wing's or a transformation's parts hang.</summary>
    public const string BaseSuffix = "_Base";

    public static string OfClass(CharacterDataRecord record) => $"{Characters}{record.PrefabFileName}/";

    public static string AvatarName(string classPrefabName, int variant) => $"{classPrefabName[0]}_Avatar_0{variant}";
}
