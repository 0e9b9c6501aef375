namespace Server;

/// <summary>How the file came to its present form; an older one takes the steps that it lacks. Features store documents and add none, but to rename what is stored.</summary>
internal static class Schema
{
    public static readonly string[] Steps =
    [
        // A character's number names the shard that it was made on; this server is shard 1.
        """
        create table account (
            number integer primary key autoincrement,
            serial text not null unique,
            pass text not null default '',
            realm integer not null default 0,
            character integer not null default 0);
        create table character (
            number integer primary key autoincrement,
            account integer not null references account,
            realm integer not null,
            name text not null unique collate nocase,
            class integer not null,
            level integer not null default 1,
            experience integer not null default 0,
            form text not null,
            map integer not null default 0,
            delete_time integer not null default 0);
        insert into sqlite_sequence (name, seq) values ('character', 100000000000000);
        """,

        // The two tables keep what is looked up or must be unique; the rest becomes documents.
        """
        create table document (
            scope text not null,
            owner integer not null,
            kind text not null,
            json text not null,
            primary key (scope, owner, kind)) without rowid;
        create table deadline (
            number integer primary key autoincrement,
            due integer not null,
            kind text not null,
            json text not null);

        insert into document select 'Account', number, 'LastPlayed', json_object('Realm', realm, 'Character', character) from account;
        insert into document select 'Character', number, 'Whereabouts', json_object('Map', map) from character;
        insert into document select 'Character', number, 'Profile', json_object(
            'Class', class, 'Level', level, 'Experience', experience,
            'Form', json('[' || replace(form, ' ', ',') || ']'), 'DeleteTime', delete_time) from character;
        insert into deadline (due, kind, json)
            select delete_time, 'DeletionDue', json_object('Character', number) from character where delete_time > 0;

        alter table account add column token text not null default '';
        alter table account drop column realm;
        alter table account drop column character;
        alter table character drop column class;
        alter table character drop column level;
        alter table character drop column experience;
        alter table character drop column form;
        alter table character drop column map;
        alter table character drop column delete_time;
        """,

        // A user's number names the shard too.
        "update document set owner = owner + 100000000000000 where scope = 'User';",
    ];
}
