using Engine;

namespace Publisher;

/// <summary>Puts the films of the prologue and of the realms where clients fetch them.</summary>
internal static class FilmPublisher
{
    private const string Extension = ".film";

    /// <summary>In the order of the numbers by which clients ask for them.</summary>
    private static readonly string[] Films = ["Prologue", "Hollin", "Tarsk"];

    public static bool IsSource(SourceFile file) => file.Extension == Extension;

    public static void Update(SourceFile[] files, string targetFolder)
    {
        foreach (var film in files.Where(IsSource))
        {
            var number = Array.IndexOf(Films, Path.GetFileNameWithoutExtension(film.FullPath)) + 1;
            var target = new FileInfo(Path.Combine(targetFolder, $"Japan/Patch/prologue_movie_0{number}.mp4"));
            if (!target.Exists || target.Length != film.Length || target.LastWriteTimeUtc < film.Written)
                SafeFile.Write(target.FullName, stream => stream.Write(File.ReadAllBytes(film.FullPath)));
        }
    }
}
