using Engine;

namespace Publisher;

/// <summary>Puts the film of the prologue where clients fetch it: under three names, as each realm may have one of its own.</summary>
internal static class FilmPublisher
{
    private const string Extension = ".film";

    public static bool IsSource(SourceFile file) => file.Extension == Extension;

    public static void Update(SourceFile[] files, string targetFolder)
    {
        if (files.FirstOrDefault(IsSource) is not { } film)
            return;

        for (var number = 1; number <= 3; number++)
        {
            var target = new FileInfo(Path.Combine(targetFolder, $"Japan/Patch/prologue_movie_0{number}.mp4"));
            if (!target.Exists || target.Length != film.Length || target.LastWriteTimeUtc < film.Written)
                SafeFile.Write(target.FullName, stream => stream.Write(File.ReadAllBytes(film.FullPath)));
        }
    }
}
