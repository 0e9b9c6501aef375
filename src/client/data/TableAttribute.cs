/// <summary>Declares a row type and the file of its table.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute : Attribute
{
    public TableAttribute(string tableName) => TableName = tableName;

    public TableAttribute(string tableName, string CSVFilePath) => Initialize(tableName, CSVFilePath);

    public TableAttribute(string tableName, bool isFileOpen)
    {
        TableName = tableName;
        UseFileOpen = isFileOpen;
    }

    /// <summary>For a table that each map has its own of, named by the map and the postfix.</summary>
    public TableAttribute(bool usePostfixName, string postFix, string subDirectoryName)
    {
        TableName = postFix;
        UsePostfixName = usePostfixName;
        PostFix = postFix;
        SubDirectoryName = subDirectoryName;
    }

    public string TableName { get; private set; } = "";
    public string CSVFilePath { get; private set; } = "";
    public string PostFix { get; } = "";
    public string SubDirectoryName { get; } = "";
    public bool UsePostfixName { get; }

    /// <summary>The file stays open and is read row by row.</summary>
    public bool UseFileOpen { get; }

    /// <summary>One array a column instead of one object a row.</summary>
    public bool UseArray { get; set; }

    /// <summary>Ships with the client as text, for what is shown before any download.</summary>
    public bool BuiltInData { get; set; }

    /// <summary>Not a table of its own: no file is made for it.</summary>
    public bool IsDummyData { get; set; }

    /// <summary>Exists as text only; the game reads it in another form.</summary>
    public bool CSVOnly { get; set; }

    public void Initialize(string tableName, string CSVFilePath)
    {
        TableName = tableName;
        this.CSVFilePath = CSVFilePath;
    }
}

/// <summary>Declares a property (in a column store a field) as a column.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class CSVFieldInfoAttribute(string fieldName) : Attribute
{
    public string FieldName { get; } = fieldName;
    public SpecialDataTypes SpecialDataType { get; set; }
    public bool IsPrimaryKey { get; set; }
    public bool IsUniqueKey { get; set; }

    /// <summary>The row type of the table that this column refers to.</summary>
    public Type? FKPath { get; set; }
    public string? FKFieldName { get; set; }

    /// <summary>The column holds the name of a sprite. The publisher checks that, as it checks <see cref="FKPath"/>.</summary>
    public bool IsSprite { get; set; }

    public bool Localize { get; set; }

    /// <summary>Parts arrays and colours in text tables.</summary>
    public char Separator { get; set; } = ',';

    /// <summary>Left out of the column list while the game runs.</summary>
    public bool EditorOnly { get; set; }

    /// <summary>From here on a number in a text table is doubtful; 0 is no limit.</summary>
    public long MaxValue { get; set; }
}

/// <summary>How a column is written, where its type alone does not tell.</summary>
public enum SpecialDataTypes
{
    NONE = 0,
    STRING_INDEX = 1,
    FLOAT_PERCENTAGE = 2,
    FLOAT_PER_TEN_THOUSAND = 3,
    FLOAT_PARTS_PER_MILLION = 4,
    VECTOR3 = 5,
    ENUM_SAVE_TO_INT = 6,
    ENUM_SAVE_TO_STRING = 7,
    VECTOR3_POSY_TWO_DECIMAL_PLACES = 8,
    STRING_MULTI_LINE = 9,
    FLOAT_TWO_DECIMAL_PLACES = 10,
    SLASH_DIVIDED_DAY_OF_WEEKS = 11,
}
