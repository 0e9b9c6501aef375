/// <summary>A row that must be there is missing.</summary>
public class DataNotFoundException : Exception
{
    private readonly string m_Message;

    public DataNotFoundException(Type type, string foundKey) : this(type.FullName ?? type.Name, foundKey) { }

    /// <summary>
    /// The Korean text says that the data could not be found in the path. It reaches callers
    /// through the overridden Message, as the base constructor gets none.
    /// </summary>
    public DataNotFoundException(string path, string data) => m_Message = $"{path}에서 {data}을 찾을 수 없습니다.";

    public override string Message => m_Message;
}

public class DataFormatException(string TypeString, Type type) : Exception(string.Format(MSG, TypeString, type.Name))
{
    /// <summary>
    /// {0} takes the unreadable text, {1} the short type name.
    /// </summary>
    public const string MSG = "Can't convert {0} => {1}";
}
