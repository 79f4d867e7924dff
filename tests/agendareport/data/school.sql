-- Ann (7) teaches maths to 4A and statistics to 4A and 4B; Bo (8) teaches French to 4A. A date
-- stands for its day number; 7 October 2024 is a Monday.
INSERT INTO Teacher (ID, Name) VALUES (7, 'Ann'), (8, 'Bo');
INSERT INTO Subject (ID, Abbreviation, Name) VALUES (1, 'WIS', 'Wiskunde'), (2, 'FRA', 'Frans'), (3, 'STA', 'Statistiek');
INSERT INTO Room (ID, Abbreviation, Name) VALUES (30, 'A1', 'Lokaal A1');
INSERT INTO KwotelClass (ID, Abbreviation, Schoolyear, Leerjaar) VALUES (40, '4A', 2024, 4), (41, '4B', 2024, 4);
INSERT INTO Class (ID, Abbreviation, ValidFrom, ValidTo) VALUES (400, '4A', '2024-09-01', '2025-08-31'), (410, '4B', '2024-09-01', '2025-08-31');
INSERT INTO Student (ID, Name, FirstName, ValidFrom, ValidTo) VALUES
  (1, 'Aerts', 'An', '2020-09-01', NULL), (2, 'Baert', 'Bert', '2020-09-01', NULL), (7, 'Denis', 'Dirk', '2020-09-01', NULL);
INSERT INTO StudentClass (ID, Student, KwotelClass, ValidFrom, ValidTo) VALUES
  (11, 1, 40, '2024-09-01', '2025-08-31'), (12, 2, 40, '2024-09-01', '2025-08-31'), (14, 7, 41, '2024-09-01', '2025-08-31');

-- Statistics ends after that week; from then on Ann teaches French to 4B.
INSERT INTO Course (ID, ScheduleID, Teacher, Subject, WeekFrequency, WeekOffset, ValidFrom, ValidTo) VALUES
  (100, 5000, 7, 1, 1, 0, '2024-09-01', '2025-08-31'), (101, 5001, 8, 2, 1, 0, '2024-09-01', '2025-08-31'),
  (102, 5002, 7, 3, 1, 0, '2024-09-01', '2024-10-13'), (103, 5003, 7, 2, 1, 0, '2024-10-14', '2025-08-31');
INSERT INTO CourseItem (ID, Course, Item, Options, ValidFrom, ValidTo) VALUES
  (1000, 100, 400, 0, '2024-09-01', '2025-08-31'), (1010, 101, 400, 0, '2024-09-01', '2025-08-31'),
  (1020, 102, 400, 0, '2024-09-01', '2025-08-31'), (1021, 102, 410, 0, '2024-09-01', '2025-08-31'), (1030, 103, 410, 0, '2024-09-01', '2025-08-31');
INSERT INTO CourseSchedule (ID, Course, WeekHour, ValidFrom, ValidTo) VALUES
  (1, 100, 0, '2024-09-01', '2025-08-31'), (2, 101, 1, '2024-09-01', '2025-08-31'), (3, 102, 2, '2024-09-01', '2024-10-13'),
  (4, 100, 256, '2024-09-01', '2025-08-31');
INSERT INTO CourseRoom (ID, Course, WeekHour, Room, ValidFrom, ValidTo) VALUES (1, 100, 0, 30, '2024-09-01', '2025-08-31');
INSERT INTO WeekTimeDay (ID, WeekTime, Name, WeekDay) VALUES (1, 1, 'maandag', 1), (2, 1, 'dinsdag', 2);
INSERT INTO WeekTimeHour (ID, WeekTimeDay, Name, WeekHour, SecondFrom, SecondTo) VALUES
  (10, 1, '1', 0, 32400, 35400), (11, 1, '2', 1, 36000, 39000), (12, 1, '3', 2, 39600, 42600), (20, 2, '1', 256, 32400, 35400);

INSERT INTO InfoCategory (ID, Name, Options, Sequence) VALUES (1, 'Huistaak', 1, 1), (2, 'Notitie', 2, 2), (3, 'Toets', 1, 3), (4, 'Uitstap', 4, 4), (5, 'Lesonderwerp', 0, 0);
INSERT INTO Info (GlobalID, ScheduleID, CourseSchedule, Date, EndDate, Category, Text, CreatorType, Creator, TargetType, Target, ChangedMode, Deleted) VALUES
  ('0000000000001-0000000000000', 5000, 1, '2024-10-07' + 0.375, '2024-10-07' + 0.40625, 1, 'oefening', 285, 7, NULL, NULL, 2, NULL),
  ('0000000000002-0000000000000', 5000, 1, '2024-10-07' + 0.375, '2024-10-07' + 0.40625, 2, 'geheim', 285, 7, NULL, NULL, 2, NULL),
  ('0000000000003-0000000000000', 5000, 1, '2024-10-07' + 0.375, '2024-10-07' + 0.40625, 1, 'gewist', 285, 7, NULL, NULL, 2, '2024-10-06'),
  ('0000000000004-0000000000000', 5000, 4, '2024-10-08' + 0.375, '2024-10-08' + 0.40625, 3, 'breuken', 285, 7, NULL, NULL, 2, NULL),
  ('0000000000005-0000000000000', 5000, 4, '2024-10-08' + 0.375, '2024-10-08' + 0.40625, 5, 'machten', 285, 7, NULL, NULL, 2, NULL),
  ('0000000000006-0000000000000', NULL, NULL, '2024-10-07' + 0.625, '2024-10-07' + 0.75, 2, 'dagboek', 17, 1, 17, 1, 2, NULL),
  -- Only Bert misses Tuesday's lesson.
  ('0000000000007-0000000000000', NULL, NULL, '2024-10-08' + 0.25, '2024-10-08' + 0.75, 4, 'zee', 285, 8, 17, 2, 2, NULL);
