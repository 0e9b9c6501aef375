/// <summary>Resource paths, which are written with "/" on every platform.</summary>
public static class PathUtility
{
    public enum SpecialFolder
    {
        CharacterAnimation = 0,
        MonsterAnimation = 1,
        MonsterAnimationMachine = 2,
        SoundPrefab = 3,
        ToolServerFile = 4,
    }

    /// <summary>
    /// Without a "/", LastIndexOf gives −1 and the slice begins at 0, so the whole text comes back;
    /// "a/b/" gives "".
    /// </summary>
    public static string GetShortName(string fullPath) => fullPath[(fullPath.LastIndexOf('/') + 1)..];

    /// <summary>
    /// The folders go first, so that a full stop in one of them cannot cut the path: "v1.2/hero"
    /// gives "hero", and "v1.2/a.b.c" gives "a.b".
    /// </summary>
    public static string GetShortNameWithoutExtension(string fullPath) => GetPathWithoutExtension(GetShortName(fullPath));

    /// <summary>Cuts at the last full stop, be it in a folder's name.</summary>
    public static string GetPathWithoutExtension(string path)
    {
        var dot = path.LastIndexOf('.');
        return dot < 0 ? path : path[..dot];
    }

    /// <summary>Everything from the last full stop on, be it in a folder's name.</summary>
    public static string GetExtension(string path)
    {
        var dot = path.LastIndexOf('.');
        return dot < 0 ? "" : path[dot..];
    }

    public static string GetSpecialFolderPath(SpecialFolder specialFolder) => specialFolder switch
    {
        SpecialFolder.CharacterAnimation => SpecialFolderNames.CharacterAnimation,
        SpecialFolder.MonsterAnimation => SpecialFolderNames.MonsterAnimation,
        SpecialFolder.MonsterAnimationMachine => SpecialFolderNames.MonsterAnimationMachine,
        SpecialFolder.SoundPrefab => SpecialFolderNames.Sound,
        SpecialFolder.ToolServerFile => SpecialFolderNames.ToolServer,
        _ => "",
    };

    /// <summary>Joins with exactly one "/".</summary>
    public static string Combine(string path1, string path2)
    {
        // Only the slashes at the seam go: a leading "/" of path1 stays, unless path1 is nothing
        // but slashes. An empty folder adds no "/", while an empty rest leaves the folder with one
        // at its end.
        var folder = path1.TrimEnd('/');
        var rest = path2.TrimStart('/');
        return folder == "" ? rest : $"{folder}/{rest}";
    }

    public static string GetFullPath(SpecialFolder specialFolder, string shortName) => Combine(GetFullPath(specialFolder), shortName);

    /// <summary>
    /// Joining with "" strips leading slashes only, so "Mob/Controller/" keeps its last one until
    /// the overload with a short name trims it.
    /// </summary>
    public static string GetFullPath(SpecialFolder specialFolder) => Combine("", GetSpecialFolderPath(specialFolder));

    public static string GetFullPath(string shortName) => Combine("", shortName);

    /// <summary>
    /// Backslashes are turned first, so that a mixed pair such as "/\" becomes "//" and then "/".
    /// Folders below the directory are not searched.
    /// </summary>
    public static string[] GetFiles(string directory, string searchPattern) =>
        Array.ConvertAll(Directory.GetFiles(directory, searchPattern), file => file.Replace('\\', '/').Replace("//", "/"));

    public static class SpecialFolderNames
    {
        public const string CharacterAnimation = "Character/Prefab/AniClipContainer";
        public const string MonsterAnimation = "Mob/Prefab/AniClipContainer";
        public const string MonsterAnimationMachine = "Mob/Controller/";
        public const string Sound = "Sound/Prefab";
        public const string ToolServer = "Datatool/1_Original_CSV/";
    }
}
