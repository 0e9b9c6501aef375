using System.ComponentModel;
using System.Diagnostics;

/// <summary>Asks the version control where a working copy stands.</summary>
public static class SvnUtil
{
    private static readonly string[] Wanted = ["URL:", "Revision:", "Last Changed Rev:", "Last Changed Date:"];

    /// <summary>What could be read; nothing without the tool, or for a file that there is not.</summary>
    public static List<string> GetSvnInfo(string path)
    {
        List<string> lines = [];
        if (path != "" && !File.Exists(path))
            return lines;

        try
        {
            using var client = Process.Start(new ProcessStartInfo("svn", path == "" ? ["info"] : ["info", path]) { RedirectStandardOutput = true, CreateNoWindow = true });
            while (client?.StandardOutput.ReadLine() is { } line)
            {
                if (Wanted.Any(start => line.StartsWith(start, StringComparison.Ordinal)))
                    lines.Add(line);
            }
            client?.WaitForExit();
        }
        catch (Exception exception) when (exception is Win32Exception or IOException or InvalidOperationException)
        {
            Debug.LogWarning($"svn: {exception.Message}");
        }
        return lines;
    }
}
